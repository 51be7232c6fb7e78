import { languageOf, type Text } from '../language.ts'
import type { ServiceRequest } from '../peers.ts'
import { serviceTime } from '../services/serviceTime.ts'
import type { Movement } from './payment.ts'

const completed: Text = {
  zh: '已完成',
  en: 'Completed',
  hant: '已完成',
  jp: '完了',
  ko: '완료',
  id: 'Selesai',
  vn: 'Hoàn tất',
}

/** A line of a gateway's list of deposits or withdrawals. The app shows the status as it is. */
export function gatewayRecord({ amount, time }: Pick<Movement, 'amount' | 'time'>, request: ServiceRequest) {
  return { amount, status: completed[languageOf(request)], createDate: serviceTime(time) }
}

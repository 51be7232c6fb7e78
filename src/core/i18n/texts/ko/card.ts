import type { card as chinese } from '../zh/card'

export const card = {
  'webapp.account.creditVerify.activeCard': '카드 활성화',
  'webapp.account.creditVerify.billFlow': '이용 내역',
  'webapp.account.creditVerify.findPassword': '비밀번호 찾기',
  'webapp.account.creditVerify.title': '카드 신청',
} satisfies Record<keyof typeof chinese, string>

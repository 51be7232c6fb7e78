import type { card as chinese } from '../zh/card'

export const card = {
  'webapp.account.creditVerify.activeCard': '啟用卡片',
  'webapp.account.creditVerify.billFlow': '帳單記錄',
  'webapp.account.creditVerify.findPassword': '找回密碼',
  'webapp.account.creditVerify.title': '申請扣帳卡',
} satisfies Record<keyof typeof chinese, string>

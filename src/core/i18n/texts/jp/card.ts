import type { card as chinese } from '../zh/card'

export const card = {
  'webapp.account.creditVerify.activeCard': 'カードを有効化',
  'webapp.account.creditVerify.billFlow': '利用明細',
  'webapp.account.creditVerify.findPassword': 'パスワードの再設定',
  'webapp.account.creditVerify.title': 'カードを申し込む',
} satisfies Record<keyof typeof chinese, string>

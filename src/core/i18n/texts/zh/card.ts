export const card = {
  'webapp.account.creditVerify.activeCard': '激活卡片',
  'webapp.account.creditVerify.billFlow': '账单流水',
  'webapp.account.creditVerify.findPassword': '找回密码',
  'webapp.account.creditVerify.title': '申请办卡',
} as const

import type { card as chinese } from '../zh/card'

export const card = {
  'webapp.account.creditVerify.activeCard': 'Activate card',
  'webapp.account.creditVerify.billFlow': 'Card statement',
  'webapp.account.creditVerify.findPassword': 'Recover password',
  'webapp.account.creditVerify.title': 'Apply for a card',
} satisfies Record<keyof typeof chinese, string>

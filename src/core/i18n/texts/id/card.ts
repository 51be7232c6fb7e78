import type { card as chinese } from '../zh/card'

export const card = {
  'webapp.account.creditVerify.activeCard': 'Aktifkan kartu',
  'webapp.account.creditVerify.billFlow': 'Mutasi kartu',
  'webapp.account.creditVerify.findPassword': 'Pulihkan kata sandi',
  'webapp.account.creditVerify.title': 'Ajukan kartu',
} satisfies Record<keyof typeof chinese, string>

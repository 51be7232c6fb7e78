import { accountBy } from '../../chain/lookups.ts'
import type { Objects } from '../../chain/Objects.ts'

/** The code by which an account invites others: the number in its id, to base 36. */
export function shareCodeOf(objects: Objects, account: string): string {
  const id = accountBy(objects, account)?.id
  if (!id) throw new Error(`there is no account ${account}`)
  return Number(id.replace('1.2.', '')).toString(36).toUpperCase()
}

export function inviterOf(objects: Objects, shareCode: string): string | undefined {
  return objects.get('1.2', `1.2.${Number.parseInt(shareCode, 36)}`)?.name
}

/** The code by which others register as invited by this account: the number in its id. */
export function shareCodeOf({ id }: { readonly id: string }): string {
  return Number(id.replace('1.2.', '')).toString(36).toUpperCase()
}

/** What a wallet may be called that is restored from this file: nothing, when its name begins with another character. */
export function suggestWalletName(file: string): string {
  return /^[a-z0-9_-]*/.exec(file)?.[0] ?? ''
}

/** The field's new text; an edit that brings in a character that no wallet name has is refused. */
export function editWalletName(before: string, typed: string): string {
  const name = typed.toLowerCase()
  return /^[a-z0-9_-]*$/.test(name) ? name : before
}

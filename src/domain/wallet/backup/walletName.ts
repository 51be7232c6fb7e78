/**
 * Returns a name for the wallet in a backup file: the beginning of the file's name, as far as its characters are
 * allowed.
 */
export function suggestWalletName(file: string): string {
  return /^[a-z0-9_-]*/.exec(file)?.[0] ?? ''
}

/** Returns the text of the field after an edit. Refuses an edit that adds a character that wallet names cannot have. */
export function editWalletName(before: string, typed: string): string {
  const name = typed.toLowerCase()
  return /^[a-z0-9_-]*$/.test(name) ? name : before
}

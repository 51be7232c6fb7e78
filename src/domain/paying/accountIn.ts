/** The account that a typed or pasted text names: in small letters, also out of a link to the account's page. */
export function accountIn(typed: string): string {
  const text = typed.trim().toLowerCase()
  return /#\/account\/(.*)\/overview/.exec(text)?.[1] ?? text
}

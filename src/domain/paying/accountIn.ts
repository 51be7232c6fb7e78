/** Returns the account that a typed or pasted text names, in lower case. Also reads links to an account's page. */
export function accountIn(typed: string): string {
  const text = typed.trim().toLowerCase()
  return /#\/account\/(.*)\/overview/.exec(text)?.[1] ?? text
}

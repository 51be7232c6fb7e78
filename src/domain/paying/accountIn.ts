/**
 * Returns the account that a typed or pasted text names, in lower case and without characters that do not show. Also reads links to an
 * account's page.
 */
export function accountIn(typed: string): string {
  const text = typed
    .replace(/\p{DI}/gu, '')
    .trim()
    .toLowerCase()
  return /#\/account\/(.*)\/overview/.exec(text)?.[1] ?? text
}

import { visibleText } from '@core/visibleText'

/**
 * Returns the account that a typed or pasted text names, in lower case and without characters that do not show. Also reads links to an
 * account's page.
 */
export function accountIn(typed: string): string {
  const text = visibleText(typed).trim().toLowerCase()
  return /#\/account\/(.*)\/overview/.exec(text)?.[1] ?? text
}

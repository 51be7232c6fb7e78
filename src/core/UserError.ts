import { ConnectionError } from '@chainlib/chain/ChainNode'
import { text } from './i18n/text'

/** An error whose message tells the user what to do. Anything else is a bug: log it and show a general message. */
export class UserError extends Error {
  override readonly name: string = 'UserError'
}

/**
 * The message of a `UserError`, or what to do without a chain node. Any other thrown value goes to the console, and a general
 * sentence takes its place.
 */
export function messageOf(thrown: unknown): string {
  if (thrown instanceof UserError) return thrown.message
  if (thrown instanceof ConnectionError) return text('app.chain_unreachable')
  console.error('Unexpected error', thrown)
  return text('app.unexpected_error')
}

import { ConnectionError } from '@chainlib/chain/ChainNode'
import { text } from './i18n/text'

/** An error whose message tells the user what to do. Anything else is a bug: log it and show a general message. */
export class UserError extends Error {
  override readonly name: string = 'UserError'
}

/**
 * Returns the message of a `UserError`, or advice if the chain node cannot be reached. Logs any other thrown value, and
 * returns a general sentence.
 */
export function messageOf(thrown: unknown): string {
  if (thrown instanceof UserError) return thrown.message
  if (thrown instanceof ConnectionError) return text('app.chain_unreachable')
  console.error('Unexpected error', thrown)
  return text('app.unexpected_error')
}

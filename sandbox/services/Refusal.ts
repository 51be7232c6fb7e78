import type { Text } from '../language.ts'
import { UserError } from '../UserError.ts'

/**
 * Ends a request with a code that the app acts on. "0": it shows the text; "2": its page shows the text; "6": it logs in;
 * "7": it logs in again, because the session has ended.
 */
export class Refusal extends UserError {
  readonly code: string
  readonly data: unknown

  constructor(text: string | Text, code: '0' | '2' | '6' | '7' = '0', data: unknown = null) {
    super(text)
    this.code = code
    this.data = data
  }
}

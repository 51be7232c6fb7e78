import type { Text } from '../language.ts'
import { UserError } from '../UserError.ts'

/**
 * Ends a request with a code that the app acts on: "0" is an error; "2" is an answer, but not the wanted one; "6" asks for a
 * login, "7" for a new one because the session has ended.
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

/** Ends a request. The app acts on the code: "0" is shown, "6" and "7" ask the user to log in again. */
export class Refusal extends Error {
  readonly code: string
  readonly data: unknown

  constructor(text: string, code: '0' | '6' | '7' = '0', data: unknown = null) {
    super(text)
    this.code = code
    this.data = data
  }
}

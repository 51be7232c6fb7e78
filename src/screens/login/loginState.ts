import * as v from 'valibot'

/** What the previous page passes to the login. */
export interface LoginState {
  /** The path to open after the login. */
  readonly target: string
  /** The name of a new account, else ''. */
  readonly account: string
}

const none: LoginState = { target: '/', account: '' }
const pathAlone = v.pipe(
  v.string(),
  v.transform(target => ({ ...none, target })),
)
const schema = v.union([pathAlone, v.object({ target: v.string(), account: v.string() })])

/** Reads `location.state`: a `LoginState`, or its target alone. */
export function readLoginState(state: unknown): LoginState {
  return v.parse(v.fallback(schema, none), state)
}

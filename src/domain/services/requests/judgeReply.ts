/** The whole reply. Some services have fields of their own beside `code`, `data` and `msg`. */
export type ServiceResult = Readonly<Record<string, unknown>>

export type ServiceOutcome<T> =
  | {
      readonly kind: 'ok'
      readonly code: '1' | '2'
      readonly data: T
      readonly msg: string
      readonly reply: ServiceResult
    }
  | { readonly kind: 'refused'; readonly code: string; readonly msg: string; readonly reply: ServiceResult }
  /** The services want a login first. `isOver`: the session that the request named has ended. */
  | { readonly kind: 'session'; readonly isOver: boolean }
  /** Nothing to say: the user or the services have dropped it. */
  | { readonly kind: 'cancelled' }
  /** No answer, or the request could not be made. */
  | { readonly kind: 'failed'; readonly error: Error }

/** The codes that all services share. They are texts: a number is an unknown code. */
export function judgeReply<T>(reply: unknown): ServiceOutcome<T> {
  if (!isResult<T>(reply)) return { kind: 'refused', code: '', msg: '', reply: {} }
  const { code, data } = reply
  const msg = typeof reply['msg'] === 'string' ? reply['msg'] : ''
  switch (code) {
    case '1':
    case '2':
      return { kind: 'ok', code, data, msg, reply }
    case '6':
    case '9981':
      return { kind: 'session', isOver: false }
    case '7':
      return { kind: 'session', isOver: true }
    case '8':
      return { kind: 'cancelled' }
    default:
      return { kind: 'refused', code: String(code ?? ''), msg, reply }
  }
}

/** With code "2" the services answer as well, but have not done what was asked. */
export function isDone<T>(outcome: ServiceOutcome<T>): outcome is ServiceOutcome<T> & { readonly kind: 'ok' } {
  return outcome.kind === 'ok' && outcome.code === '1'
}

/** The shape of the data is the word of each service. */
function isResult<T>(reply: unknown): reply is ServiceResult & { readonly data: T } {
  return typeof reply === 'object' && reply !== null
}

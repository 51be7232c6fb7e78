import type { ServicePath } from '@core/http'
import type { Schema } from '@core/schema'

/**
 * A service operation: its path, and the schema of the data it returns.
 * Declare each operation once: `useServiceRead` shares the replies of a path among its callers.
 */
export interface Endpoint<Data> {
  readonly path: ServicePath
  readonly data: Schema<Data>
  /** Ignores the data of a reply with code "2". */
  readonly code1Only?: true
  /** For a write that moves money: the read that shows whether it has, such as the balance that pays. */
  readonly shownBy?: Pick<Endpoint<unknown>, 'path'>
}

import { asUser } from './asUser'
import { direct, type ReadCall } from './direct'

/**
 * Reads what a page shows. If the services want a login, it starts one but does not wait for it: a new session repeats the reads
 * on the screen.
 */
export const readForPage: ReadCall = asUser(direct.get)

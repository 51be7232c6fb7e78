/**
 * Accounts that have been requested since the start: the node and the services learn of them some seconds after the registration. Each
 * stays until the services have accepted it.
 */
export const newAccounts = new Set<string>()

/** New accounts that others can open, too. A login that is under way does not open them. */
export const sharedAccounts = new Set<string>()

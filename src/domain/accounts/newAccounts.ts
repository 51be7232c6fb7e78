/**
 * Accounts that have just been requested: the node and the services learn of them some seconds after the registration. Each stays
 * until a login has waited for the services to accept it.
 */
export const newAccounts = new Set<string>()

/** New accounts that others can open, too. A login that is under way does not open them. */
export const sharedAccounts = new Set<string>()

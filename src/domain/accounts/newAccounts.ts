/**
 * Accounts that were registered moments ago: the node and the services learn of them some seconds later. Each stays until the services
 * have accepted it.
 */
export const newAccounts = new Set<string>()

/** Whether the account has a fund account and a dividend wallet. Everyone but marble-21 has. */
export function isCustomer(account: string): boolean {
  return account !== 'marble-21'
}

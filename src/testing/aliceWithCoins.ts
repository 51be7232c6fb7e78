/** Returns the balances of an account "alice" in the coins 1.3.`place`, and the answers of a node about the account. */
export function aliceWithCoins(places: readonly number[]) {
  const balances = places.map(place => ({
    id: `2.5.${place}`,
    owner: '1.2.5',
    asset_type: `1.3.${place}`,
    balance: 100_000,
  }))
  const account = {
    account: { id: '1.2.5', name: 'alice' },
    statistics: { id: '2.6.5' },
    votes: [],
    balances,
    vesting_balances: [],
    limit_orders: [],
    call_orders: [],
    proposals: [],
    assets: [],
  }
  return {
    balances,
    answers: { get_full_accounts: () => [['alice', account]], get_account_history: () => [] },
  }
}

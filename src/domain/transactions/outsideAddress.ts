/**
 * Returns the address outside the chain that the memo of a withdrawal names: "03|BTC|address", "BTC|address" if it was used
 * before, "USDT:address" at the partner. Undefined if it names none.
 */
export function outsideAddress(memo: string): string | undefined {
  const fields = memo.includes('|') ? memo.split('|') : memo.split(/:(.*)/s)
  return fields[fields[0] === '03' ? 2 : 1] || undefined
}

/** Returns the account that the query of an invitation names. */
export function referrerOf(search: string): string | undefined {
  for (const name of ['r', 'ref', 'referrer', 'referral']) {
    const value = new RegExp(`[?&]${name}(?:\\[\\])?=([^&]*)`).exec(search)?.[1]
    if (value) return decoded(value)
  }
  return undefined
}

function decoded(value: string): string | undefined {
  try {
    return decodeURIComponent(value)
  } catch {
    return undefined
  }
}

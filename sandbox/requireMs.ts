/** Throws unless it is a number of milliseconds below 30 years: options from an address bar are not type-checked. */
export function requireMs(ms: unknown): void {
  if (typeof ms !== 'number' || !(Math.abs(ms) < 1e12)) throw new Error('Say by how many "ms".')
}

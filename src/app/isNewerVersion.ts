/** Compares "1.1.10" and "1.1.5" number by number. A missing number counts as 0. */
export function isNewerVersion(version: string, current: string): boolean {
  const numbers = (text: string) => text.split('.').map(part => Number.parseInt(part, 10) || 0)
  const [other, own] = [numbers(version), numbers(current)]
  for (let index = 0; index < Math.max(other.length, own.length); index += 1) {
    const difference = (other[index] ?? 0) - (own[index] ?? 0)
    if (difference !== 0) return difference > 0
  }
  return false
}

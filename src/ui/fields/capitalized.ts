/** Returns the words with a capital at the beginning. For placeholders, whose first letter styles cannot reach. */
export function capitalized(words: string | undefined): string | undefined {
  return words && words.charAt(0).toUpperCase() + words.slice(1)
}

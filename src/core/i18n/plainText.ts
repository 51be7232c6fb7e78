const signs: Readonly<Record<string, string>> = { lt: '<', gt: '>', quot: '"', apos: "'", amp: '&', nbsp: ' ' }

/** The text of some markup without its tags, each block on a line of its own. */
export function plainText(markup: string): string {
  return markup
    .replace(/<br\b[^>]*>|<\/(p|div|li|h[1-4])>/gi, '\n')
    .replace(/<[a-z/!?][^>]*>/gi, '')
    .replace(/&(?:#(\d{1,6})|(\w+));/g, (entity, code, name) =>
      code ? String.fromCodePoint(code) : (signs[name] ?? entity),
    )
    .trim()
}

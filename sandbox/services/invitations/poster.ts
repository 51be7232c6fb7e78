/**
 * Draws an invitation poster as SVG text, in one of three colour sets, with the share code below a
 * pattern of tiles.
 */
const styles = new Map([
  ['1', { ground: '#253149', tile: '#b0c2ff', text: '#fff' }],
  ['2', { ground: '#2c4be0', tile: '#fff', text: '#fff' }],
  ['3', { ground: '#eaeefd', tile: '#2c4be0', text: '#253149' }],
])

/** An invitation as SVG. */
export function drawPoster(style: string, shareCode: string): string {
  const colours = styles.get(style)
  if (!colours) throw new Error('style is 1, 2 or 3')
  const { ground, tile, text } = colours
  // A staircase of slanted tiles that rises to the right.
  const tiles = [1, 2, 3, 4, 5, 6].flatMap((count, row) =>
    Array.from({ length: count }, (_, column) => {
      // Tiles are 40 wide and 44 apart, and each row starts 17 further left. Row 0 has one tile at
      // x 332, and row 5 has six, from 247 down to 27, fading from 1.00 to 0.30.
      const [x, y] = [332 - 44 * column - 17 * row, 60 + 30 * row]
      return `<path d="M${x} ${y}h40l-16 28h-40z" opacity="${(1 - 0.14 * column).toFixed(2)}"/>`
    }),
  )
  const line = (y: number, size: number, content: string) =>
    `<text x="32" y="${y}" font-size="${size}" font-weight="600">${content}</text>`
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 375 560" font-family="sans-serif" fill="${text}"><path fill="${ground}" d="M0 0h375v560H0z"/><g fill="${tile}">${tiles.join('')}</g>${line(400, 32, 'Zorb Tessel')}${line(460, 48, shareCode)}</svg>`
}

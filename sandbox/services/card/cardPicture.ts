import { encodePng } from '../encodePng.ts'

const [width, height] = [686, 432]
const ground = 0x2c4be0

interface Tile {
  readonly x: number
  readonly y: number
  readonly size: number
  readonly colour: number
}

/** The mark's five tiles, then a mosaic that fills the right half of the card. */
const tiles: readonly Tile[] = [
  { x: 44, y: 44, size: 18, colour: 0xffffff },
  { x: 67, y: 44, size: 18, colour: 0xffffff },
  { x: 56, y: 64, size: 18, colour: 0xb0c2ff },
  { x: 44, y: 84, size: 18, colour: 0xffffff },
  { x: 67, y: 84, size: 18, colour: 0xffffff },
  ...Array.from({ length: 9 * 8 }, (_, at) => {
    const [row, column] = [Math.floor(at / 8), at % 8]
    return { x: 390 + 58 * column - 28 * row, y: 2 + 48 * row, size: 46, colour: shade((row * 5 + column * 3) % 7) }
  }).filter(({ x }) => x > 240),
]

function shade(step: number): number {
  return [0x3452e2, 0x3b59e3, 0x4360e4, 0x4a66e5, 0x526de6, 0x5974e8, 0x617be9][step] ?? ground
}

let picture: string | undefined

/** The card's face: a PNG as base64. */
export function cardPicture(): string {
  picture ??= encodePng(width, height, (x, y) => tiles.find(tile => covers(tile, x, y))?.colour ?? ground).toString(
    'base64',
  )
  return picture
}

/** A tile leans to the right and is a little wider than high. */
function covers({ x, y, size }: Tile, pixelX: number, pixelY: number): boolean {
  const [right, down] = [pixelX - x, pixelY - y]
  if (down < 0 || down >= size) return false
  const start = 0.58 * (size - down)
  return right >= start && right < start + 1.15 * size
}

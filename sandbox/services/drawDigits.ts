import { encodePng } from './encodePng.ts'

/** The digits 0 to 9, five dots wide and seven high. Each number is a row; its lowest bit is the dot on the right. */
const shapes: readonly (readonly number[])[] = [
  [14, 17, 19, 21, 25, 17, 14],
  [4, 12, 4, 4, 4, 4, 14],
  [14, 17, 1, 2, 4, 8, 31],
  [31, 2, 4, 2, 1, 17, 14],
  [2, 6, 10, 18, 31, 2, 2],
  [31, 16, 30, 1, 1, 17, 14],
  [6, 8, 16, 30, 17, 17, 14],
  [31, 1, 2, 4, 8, 8, 8],
  [14, 17, 17, 14, 17, 17, 14],
  [14, 17, 17, 15, 1, 2, 12],
]
const [dot, border, step] = [4, 10, 28]

/** Draws a PNG with dark digits on white, each at a height of its own. */
export function drawDigits(text: string, random: () => number): Buffer {
  const width = 2 * border + step * text.length
  const height = 2 * border + 7 * dot + 6
  const digits = [...text].map(digit => ({ rows: shapes[Number(digit)] ?? [], drop: Math.floor(random() * 7) }))
  const isDark = (x: number, y: number) => {
    const place = Math.floor((x - border) / step)
    const digit = digits[place]
    if (!digit) return false
    const column = Math.floor((x - border - place * step) / dot)
    const row = digit.rows[Math.floor((y - border - digit.drop) / dot)] ?? 0
    return column < 5 && ((row >> (4 - column)) & 1) === 1
  }
  return encodePng(width, height, (x, y) => (isDark(x, y) ? 0x333333 : 0xffffff))
}

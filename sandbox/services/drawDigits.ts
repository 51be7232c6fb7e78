import { crc32, deflateSync } from 'node:zlib'

/** Five dots wide, seven high. Each number is a row, its lowest bit the dot on the right. */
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

/** A PNG with dark digits on white, a little out of line. */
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
  // Each line begins with the number of its filter: none.
  const lines = Array.from({ length: height }, (_, y) =>
    Uint8Array.from({ length: width + 1 }, (_, x) => (x === 0 ? 0 : isDark(x - 1, y) ? 0x33 : 0xff)),
  )
  const head = Buffer.alloc(13)
  head.writeUInt32BE(width, 0)
  head.writeUInt32BE(height, 4)
  // Eight bits of grey.
  head[8] = 8
  const parts = [chunk('IHDR', head), chunk('IDAT', deflateSync(Buffer.concat(lines))), chunk('IEND', Buffer.alloc(0))]
  return Buffer.concat([Buffer.from('89504e470d0a1a0a', 'hex'), ...parts])
}

function chunk(name: string, content: Buffer): Buffer {
  const length = Buffer.alloc(4)
  length.writeUInt32BE(content.length)
  const body = Buffer.concat([Buffer.from(name), content])
  const check = Buffer.alloc(4)
  check.writeUInt32BE(crc32(body))
  return Buffer.concat([length, body, check])
}

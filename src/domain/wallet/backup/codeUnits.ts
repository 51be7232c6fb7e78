const MALFORMED = 'The bytes are no text'

/**
 * The bytes of a text in backup files. They are those of UTF-8, except that each 16-bit unit stands for itself: the zero takes
 * two bytes, and a character beyond the basic plane two groups of three.
 */
export const codeUnits = {
  toBytes(text: string): Uint8Array {
    const bytes: number[] = []
    for (let at = 0; at < text.length; at += 1) {
      const unit = text.charCodeAt(at)
      if (unit > 0 && unit < 0x80) bytes.push(unit)
      else if (unit < 0x800) bytes.push(0xc0 | (unit >> 6), 0x80 | (unit & 0x3f))
      else bytes.push(0xe0 | (unit >> 12), 0x80 | ((unit >> 6) & 0x3f), 0x80 | (unit & 0x3f))
    }
    return Uint8Array.from(bytes)
  },

  toText(bytes: Uint8Array): string {
    let text = ''
    for (let at = 0; at < bytes.length; ) {
      const first = bytes[at++] ?? 0
      const following = first < 0x80 ? 0 : first >> 5 === 0b110 ? 1 : first >> 4 === 0b1110 ? 2 : undefined
      if (following === undefined) throw new Error(MALFORMED)
      let unit = first & (0x7f >> (following && following + 1))
      for (let left = following; left > 0; left -= 1) {
        const next = bytes[at++] ?? 0
        if (next >> 6 !== 0b10) throw new Error(MALFORMED)
        unit = (unit << 6) | (next & 0x3f)
      }
      text += String.fromCharCode(unit)
    }
    return text
  },
}

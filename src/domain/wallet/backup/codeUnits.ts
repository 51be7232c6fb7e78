const MALFORMED = 'The bytes are not a text'

/**
 * Encodes texts as backup files do: like UTF-8, but each UTF-16 code unit by itself. The zero takes two bytes, and a character
 * beyond the basic plane takes two groups of three.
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
    let at = 0
    const next = () => {
      const byte = bytes[at++] ?? 0
      if (byte >> 6 !== 0b10) throw new Error(MALFORMED)
      return byte & 0x3f
    }
    while (at < bytes.length) {
      let unit = bytes[at++] ?? 0
      if (unit >> 5 === 0b110) unit = ((unit & 0x1f) << 6) | next()
      else if (unit >> 4 === 0b1110) unit = ((unit & 0x0f) << 12) | (next() << 6) | next()
      else if (unit >= 0x80) throw new Error(MALFORMED)
      text += String.fromCharCode(unit)
    }
    return text
  },
}

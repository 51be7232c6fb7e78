/** Converts between bytes and text with one character for each byte. */
export const latin1 = {
  toBytes(text: string): Uint8Array {
    const bytes = new Uint8Array(text.length)
    for (let i = 0; i < text.length; i++) {
      const code = text.charCodeAt(i)
      if (code > 255) throw new Error('Text with characters above 255 must be encoded to bytes first')
      bytes[i] = code
    }
    return bytes
  },

  toText: (bytes: Uint8Array): string => Array.from(bytes, byte => String.fromCharCode(byte)).join(''),
}

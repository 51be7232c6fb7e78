import { compress, decompress } from 'lzma1'

/** Length of the header: properties, size of the dictionary, and at `SIZE_AT` the length of the content. */
const HEADER = 13
const SIZE_AT = 5
/** Byte order of the header, for methods of `DataView`. */
const LITTLE_ENDIAN = true
const MAX_PROPERTIES = 0xe0
const LARGEST_DICTIONARY = 2 ** 25
const LONGEST_CONTENT = 64 * 2 ** 20
/** Length that stands for "unknown". Some encoders write it, and mark the end in the data. */
const OPEN = 2n ** 64n - 1n
/** The most bytes that one compressed byte can produce: a repetition of 273 bytes takes at least 0.3 bits. */
const DENSEST = 8192

export type Level = 1 | 2 | 3 | 4 | 5 | 6 | 7 | 8 | 9

/** The format of ".lzma" files. */
export const lzmaAlone = {
  compress: (content: Uint8Array, level: Level): Uint8Array => compress(content, level),

  /** Checks header and length, because the decoder does not: damaged data could fill the memory or never end. */
  decompress(stream: Uint8Array): Uint8Array {
    const size = checkHeader(stream)
    if (size !== OPEN) return checkLength(decompress(stream), length => length === Number(size))
    const limit = Math.min(LONGEST_CONTENT, stream.length * DENSEST)
    const limited = stream.slice()
    new DataView(limited.buffer).setBigUint64(SIZE_AT, BigInt(limit), LITTLE_ENDIAN)
    return checkLength(decompress(limited), length => length < limit)
  },
}

function checkHeader(stream: Uint8Array): bigint {
  if (stream.length < HEADER) throw new Error('The header is cut off')
  const header = new DataView(stream.buffer, stream.byteOffset, HEADER)
  const size = header.getBigUint64(SIZE_AT, LITTLE_ENDIAN)
  const isSizeAllowed = size === OPEN || (size > 0n && size <= BigInt(LONGEST_CONTENT))
  const isAllowed = header.getUint8(0) <= MAX_PROPERTIES && header.getUint32(1, LITTLE_ENDIAN) <= LARGEST_DICTIONARY
  if (!isAllowed || !isSizeAllowed) throw new Error('The header asks for what no backup needs')
  return size
}

function checkLength(content: Uint8Array, fits: (length: number) => boolean): Uint8Array {
  if (!fits(content.length)) throw new Error('The content has another length than its header says')
  return content
}

import { hex } from '@scure/base'

/** For methods of `DataView`. */
const LITTLE_ENDIAN = true

/** Growable bytes with one position for reading and writing. All numbers are little-endian. */
export class ByteBuffer {
  position = 0
  #bytes: Uint8Array<ArrayBuffer>
  #view: DataView
  /** End of the data. The buffer may be longer, so that not every write allocates. */
  #end: number

  constructor(bytes: Uint8Array = new Uint8Array()) {
    this.#bytes = new Uint8Array(bytes)
    this.#view = new DataView(this.#bytes.buffer)
    this.#end = bytes.length
  }

  static fromHex(text: string): ByteBuffer {
    return new ByteBuffer(hex.decode(text))
  }

  readUint(size: 1 | 2 | 4): number {
    const at = this.#take(size)
    if (size === 1) return this.#view.getUint8(at)
    return size === 2 ? this.#view.getUint16(at, LITTLE_ENDIAN) : this.#view.getUint32(at, LITTLE_ENDIAN)
  }

  writeUint(size: 1 | 2 | 4, value: number): void {
    requireUint(value, 2 ** (8 * size) - 1)
    const at = this.#make(size)
    if (size === 1) this.#view.setUint8(at, value)
    else if (size === 2) this.#view.setUint16(at, value, LITTLE_ENDIAN)
    else this.#view.setUint32(at, value, LITTLE_ENDIAN)
  }

  readUint64(): bigint {
    return this.#view.getBigUint64(this.#take(8), LITTLE_ENDIAN)
  }

  readInt64(): bigint {
    return this.#view.getBigInt64(this.#take(8), LITTLE_ENDIAN)
  }

  /** Writes the low 64 bits, of signed and unsigned values alike. */
  writeInt64(value: bigint): void {
    const at = this.#make(8)
    this.#view.setBigInt64(at, value, LITTLE_ENDIAN)
  }

  /** Reads 0 to 2^32 − 1 from one to five bytes of 7 bits, the low ones first. */
  readVarint(): number {
    let value = 0
    for (let shift = 0; shift < 35; shift += 7) {
      const byte = this.readUint(1)
      value += (byte & 127) * 2 ** shift
      if (byte < 128) {
        requireUint(value, 0xffffffff)
        return value
      }
    }
    throw new Error('varint longer than five bytes')
  }

  writeVarint(value: number): void {
    requireUint(value, 0xffffffff)
    let rest = value
    while (rest >= 128) {
      this.writeUint(1, (rest & 127) | 128)
      rest >>>= 7
    }
    this.writeUint(1, rest)
  }

  readBytes(count: number): Uint8Array<ArrayBuffer> {
    const at = this.#take(count)
    return this.#bytes.slice(at, at + count)
  }

  writeBytes(bytes: Uint8Array): void {
    const at = this.#make(bytes.length)
    this.#bytes.set(bytes, at)
  }

  /** Returns the bytes from the position to the end. */
  toBytes(): Uint8Array<ArrayBuffer> {
    return this.#bytes.slice(this.position, this.#end)
  }

  /** Returns the bytes from the position to the end, in lower case. */
  toHex(): string {
    return hex.encode(this.toBytes())
  }

  #take(count: number): number {
    const at = this.position
    if (at + count > this.#end) throw new RangeError(`${count} bytes wanted, ${this.#end - at} left`)
    this.position = at + count
    return at
  }

  #make(count: number): number {
    const at = this.position
    const end = at + count
    if (end > this.#bytes.length) {
      const grown = new Uint8Array(Math.max(end, 2 * this.#bytes.length, 64))
      grown.set(this.#bytes)
      this.#bytes = grown
      this.#view = new DataView(grown.buffer)
    }
    this.#end = Math.max(this.#end, end)
    this.position = end
    return at
  }
}

function requireUint(value: number, max: number): void {
  if (!Number.isInteger(value) || value < 0 || value > max) {
    throw new RangeError(`whole number from 0 to ${max} required: ${value}`)
  }
}

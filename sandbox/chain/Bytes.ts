/** Collects the bytes of an encoded value. Numbers are little-endian. */
export class Bytes {
  readonly #parts: Uint8Array[] = []

  raw(bytes: Uint8Array): void {
    this.#parts.push(bytes)
  }

  number(value: bigint, size: number): void {
    this.raw(Uint8Array.from({ length: size }, (_, index) => Number((value >> BigInt(8 * index)) & 0xffn)))
  }

  /** Seven bits in each byte, lowest first. The top bit is set in all bytes but the last. */
  varint(value: number): void {
    const bytes = []
    let rest = value
    while (rest >= 0x80) {
      bytes.push((rest % 0x80) + 0x80)
      rest = Math.floor(rest / 0x80)
    }
    this.raw(Uint8Array.from([...bytes, rest]))
  }

  all(): Buffer {
    return Buffer.concat(this.#parts)
  }
}

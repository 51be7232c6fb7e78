/** Grows as it is written. Numbers are little-endian. */
export class Bytes {
  readonly #parts: Uint8Array[] = []

  raw(bytes: Uint8Array): void {
    this.#parts.push(bytes)
  }

  number(value: bigint, size: number): void {
    this.raw(Uint8Array.from({ length: size }, (_, at) => Number((value >> BigInt(8 * at)) & 0xffn)))
  }

  /** Seven bits a byte, the lowest first; all bytes but the last have their top bit set. */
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

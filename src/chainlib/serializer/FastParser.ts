import { PublicKey, pointForm } from '../ecc/PublicKey'
import type { ByteBuffer } from './ByteBuffer'

/** Reads or writes `len` bytes. Shorter data is padded with zeros, longer data is cut. */
function fixed_data(b: ByteBuffer, len: number): Uint8Array
function fixed_data(b: ByteBuffer, len: number, bytes: Uint8Array): void
function fixed_data(b: ByteBuffer, len: number, bytes?: Uint8Array): Uint8Array | undefined {
  if (!bytes) return b.readBytes(len)
  b.writeBytes(bytes.subarray(0, len))
  b.writeBytes(new Uint8Array(Math.max(0, len - bytes.length)))
  return undefined
}

function public_key(b: ByteBuffer): PublicKey
function public_key(b: ByteBuffer, key: PublicKey): void
function public_key(b: ByteBuffer, key?: PublicKey): PublicKey | undefined {
  if (!key) return PublicKey.fromBuffer(b.readBytes(33))
  // The chain accepts only compressed keys.
  b.writeBytes(key.toBuffer(pointForm.compressed))
  return undefined
}

function ripemd160(b: ByteBuffer): Uint8Array
function ripemd160(b: ByteBuffer, value: Uint8Array): void
function ripemd160(b: ByteBuffer, value?: Uint8Array): Uint8Array | undefined {
  if (!value) return fixed_data(b, 20)
  fixed_data(b, 20, value)
  return undefined
}

/** Writes a date or milliseconds, rounded up to whole seconds. */
function time_point_sec(b: ByteBuffer): Date
function time_point_sec(b: ByteBuffer, time: number | Date): void
function time_point_sec(b: ByteBuffer, time?: number | Date): Date | undefined {
  if (time === undefined) return new Date((b.readUint(4) | 0) * 1000)
  b.writeUint(4, Math.ceil(Number(time) / 1000) >>> 0)
  return undefined
}

/** Fields of fixed size. Each function writes its last argument, or reads a value if that is missing. */
export const fp = { fixed_data, public_key, ripemd160, time_point_sec }

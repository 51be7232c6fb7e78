import { hash, PrivateKey, Signature } from '@chainlib/ecc'
import { secp256k1 } from '@noble/curves/secp256k1.js'
import { bench, describe } from 'vitest'

const signer = PrivateKey.fromSeed('signer')
const secretKey = signer.toBuffer()
const digests = Array.from({ length: 500 }, (_, i) => hash.sha256(`transaction ${i}`))

/** Passes the digests in turn: how many attempts a signature takes depends on the digest. */
function each(run: (digest: Uint8Array) => unknown): () => void {
  let next = 0
  return () => {
    const digest = digests[next++ % digests.length]
    if (digest) run(digest)
  }
}

// The chain refuses every second signature, so half the plain rate is the most that can be had. Wanted: 0.8 of that.
describe('signing a digest', () => {
  bench(
    'by the curve library, also in forms that the chain refuses',
    each(digest => secp256k1.sign(digest, secretKey, { prehash: false })),
  )
  bench(
    'in the form that the chain accepts',
    each(digest => Signature.signBufferSha256(digest, signer)),
  )
})

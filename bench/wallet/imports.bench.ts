import { monitorEventLoopDelay } from 'node:perf_hooks'
import { PrivateKey } from '@chainlib/ecc'
import { keyring } from '@domain/wallet/keys/keyring'
import { openCipher, sealWallet } from '@domain/wallet/keys/passwordScheme'
import { sealKeys } from '@domain/wallet/keys/sealKeys'
import { bench, describe } from 'vitest'

const password = 'password'
const record = sealWallet({ name: 'bench', password, brainKey: 'key', chainId: '', isBrainKeyKept: true })
keyring.open({ wallet: openCipher(record, password) })
const entries = Array.from({ length: 1000 }, (_, i) => ({ private_plainhex: PrivateKey.fromSeed(`${i}`).toHex() }))

const delay = monitorEventLoopDelay({ resolution: 1 })

// Wanted: no task blocks the page for longer than 50 ms.
describe('encrypting imported keys', () => {
  bench('1,000 keys whose public keys must be derived', () => sealKeys(entries).then(() => {}), {
    setup: () => {
      delay.reset()
      delay.enable()
    },
    teardown: () => {
      delay.disable()
      console.log(`Longest stand-still: ${(delay.max / 1e6).toFixed(0)} ms`)
    },
  })
})

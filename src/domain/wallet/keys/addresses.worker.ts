import { key } from '@chainlib/ecc'

export interface AddressRequest {
  readonly pubkeys: readonly string[]
  /** The worker has no connection to a chain, which would set it. */
  readonly address_prefix: string
}

addEventListener('message', ({ data: { pubkeys, address_prefix } }: MessageEvent<AddressRequest>) => {
  postMessage(pubkeys.map(pubkey => key.addresses(pubkey, address_prefix)))
})

import type { Controls } from '../peers.ts'
import type { Versions } from './configuration.ts'
import type { Partner } from './Partner.ts'

export function partnerControls(partner: Partner) {
  return {
    /** Changes the versions that the partner reports for its lists. */
    setVersions: (versions: Partial<Versions>) => {
      partner.versions = { ...partner.versions, ...versions }
    },
    /** Pays coins from outside the chain into a deposit address. */
    payIn: ({ address, amount }: { address: string; amount: number }) =>
      partner.exchange.depositAddresses.payIn(address, amount),
  } satisfies Controls
}

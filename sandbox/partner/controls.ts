import type { Controls } from '../peers.ts'
import type { Partner, Versions } from './Partner.ts'

export function partnerControls(partner: Partner) {
  return {
    /** The partner reports these versions of its lists from now on. */
    setVersions: (versions: Partial<Versions>) => {
      partner.versions = { ...partner.versions, ...versions }
    },
  } satisfies Controls
}

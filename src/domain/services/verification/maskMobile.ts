/** Three digits, "****" and the last four: "+8613812346027" of a two-digit country is "138****6027". */
export function maskMobile(mobile: string): string {
  return mobile && `${mobile.slice(3, 6)}****${mobile.slice(-4)}`
}

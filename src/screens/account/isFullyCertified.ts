import { type BtsAccountInfo, realNameFlags } from '@domain/services/useBtsAccountInfo'

/** Whether the user has bound both contacts and proved their identity. */
export function isFullyCertified({ userMobile, emailAddress, realNameFlag }: BtsAccountInfo): boolean {
  return userMobile !== '' && emailAddress !== '' && realNameFlag === realNameFlags.certified
}

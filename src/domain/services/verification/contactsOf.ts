import { maskMobile } from '../maskMobile'
import type { BtsAccountInfo } from '../useBtsAccountInfo'
import type { Contact } from './codeRequests'

/** Where codes can go, the mobile number first. `masked` is what others may see over the shoulder. */
export function contactsOf({ userMobile, emailAddress }: BtsAccountInfo): readonly (Contact & { masked: string })[] {
  return [
    ...(userMobile
      ? [{ receiverType: 'mobile' as const, receiver: `+${userMobile.slice(1)}`, masked: maskMobile(userMobile) }]
      : []),
    ...(emailAddress
      ? [
          {
            receiverType: 'email' as const,
            receiver: emailAddress,
            masked: `${emailAddress.slice(0, 3)}****${emailAddress.slice(-4)}`,
          },
        ]
      : []),
  ]
}

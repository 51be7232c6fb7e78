import type { BtsAccountInfo } from '../useBtsAccountInfo'
import type { Contact } from './codeRequests'
import { maskMobile } from './maskMobile'

/** Where codes can go, the mobile number first. `masked` is what others may see over the shoulder. */
export function contactsOf({ userMobile, emailAddress }: BtsAccountInfo): readonly (Contact & { masked: string })[] {
  const maskedEmail = `${emailAddress.slice(0, 3)}****${emailAddress.slice(-4)}`
  const contacts = [
    { receiverType: 'mobile', receiver: userMobile && `+${userMobile.slice(1)}`, masked: maskMobile(userMobile) },
    { receiverType: 'email', receiver: emailAddress, masked: maskedEmail },
  ] as const
  return contacts.filter(({ receiver }) => receiver !== '')
}

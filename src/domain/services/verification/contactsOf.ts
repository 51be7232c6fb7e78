import type { BtsAccountInfo } from '../useBtsAccountInfo'
import type { Contact } from './codeRequests'
import { maskMobile } from './maskMobile'

/** Returns the contacts that can receive codes, the mobile number first. `masked`: the form to show on the screen. */
export function contactsOf({ userMobile, emailAddress }: BtsAccountInfo): readonly (Contact & { masked: string })[] {
  const maskedEmail = `${emailAddress.slice(0, 3)}****${emailAddress.slice(-4)}`
  const contacts = [
    { receiverType: 'mobile', receiver: userMobile && `+${userMobile.slice(1)}`, masked: maskMobile(userMobile) },
    { receiverType: 'email', receiver: emailAddress, masked: maskedEmail },
  ] as const
  return contacts.filter(({ receiver }) => receiver !== '')
}

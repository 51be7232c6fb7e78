import type { PlainKey } from '@core/i18n/keys'
import type { card } from '@core/i18n/texts/card'
import { isEmailAddress } from '@core/isEmailAddress'
import { type TextKind, textError } from '@ui/fields/textError'
import type { ApplicationForm } from './applicationForm'

const fields = [
  'province',
  'city',
  'firstName',
  'lastName',
  'birthDate',
  'certificateNumber',
  'phoneNumber',
  'mailAddress',
  'addressEn',
  'address',
  'zipCode',
] as const
export type ApplicationField = (typeof fields)[number]

type Message = PlainKey<[typeof card]>

interface FieldRule {
  readonly kind?: TextKind
  isValid(text: string): boolean
  readonly error: Message
}

const atMost = (length: number) => (text: string) => text.length <= length
const matches = (pattern: RegExp) => (text: string) => pattern.test(text)

/** The earliest date that can be chosen. The latest is today. */
export const firstBirthDate = '1900-02-01'
export const today = () => new Date().toISOString().slice(0, 10)

const place: FieldRule = { kind: 'english', isValid: atMost(20), error: 'webapp.account.creditVerify.pcError' }
const name: FieldRule = { kind: 'english', isValid: atMost(20), error: 'webapp.account.creditVerify.nameError' }

export const fieldRules: Readonly<Record<ApplicationField, FieldRule>> = {
  province: place,
  city: place,
  firstName: name,
  lastName: name,
  birthDate: {
    isValid: date => date >= firstBirthDate && date <= today(),
    error: 'webapp.account.creditVerify.birthDateError',
  },
  certificateNumber: { isValid: matches(/^[A-Za-z0-9]+$/), error: 'webapp.account.creditVerify.idNumberError' },
  phoneNumber: { kind: 'number', isValid: matches(/[1-9]/), error: 'webapp.account.creditVerify.phoneNumberError' },
  mailAddress: { isValid: isEmailAddress, error: 'webapp.account.creditVerify.mailAddressError' },
  addressEn: { isValid: matches(/^[A-Za-z\d., ]{1,100}$/), error: 'webapp.account.creditVerify.enAddressError' },
  address: { isValid: text => text.length >= 10, error: 'webapp.account.creditVerify.addressError' },
  zipCode: { kind: 'number', isValid: atMost(10), error: 'webapp.account.creditVerify.gsError' },
}

/** Returns what is wrong with the typed values, by field. */
export function applicationErrors(form: ApplicationForm): Partial<Record<ApplicationField, Message>> {
  const errors: Partial<Record<ApplicationField, Message>> = {}
  for (const field of fields) {
    const { kind, isValid, error } = fieldRules[field]
    const found = textError(form[field], kind) ?? (isValid(form[field]) ? undefined : error)
    if (found) errors[field] = found
  }
  return errors
}

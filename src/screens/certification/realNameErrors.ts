import type { PlainKey } from '@core/i18n/keys'
import type { account } from '@core/i18n/texts/account'
import { textError } from '@ui/fields/textError'
import type { RealNameForm } from './realNameForm'

export type RealNameField = 'realName' | 'idNumber' | 'career' | 'address'
type Errors = Record<RealNameField, PlainKey<[typeof account]> | undefined>

/** 15 digits, or 18 of which the last may be an X. */
const CARD_NUMBER = /^(\d{15}|\d{17}[\dX])$/
const MIN_CAREER = 2
const MIN_ADDRESS = 10

/** Returns what is wrong with the form, by field. */
export function realNameErrors(form: RealNameForm): Errors {
  const { idType, realName, idNumber, career, address } = form
  const errors: Errors = {
    realName: realName ? textError(realName) : 'zorbVerify.realNameError',
    idNumber: idNumber ? textError(idNumber) : 'zorbVerify.idNumberError',
    career: textError(career, 'specialSymbol'),
    address: textError(address, 'specialSymbol'),
  }
  if (idType === '1' && !CARD_NUMBER.test(idNumber)) errors.idNumber ??= 'zorbVerify.idNumberError2'
  if (career.length < MIN_CAREER) errors.career ??= 'zorbVerify.careerError'
  if (address.length < MIN_ADDRESS) errors.address ??= 'zorbVerify.addressError'
  return errors
}

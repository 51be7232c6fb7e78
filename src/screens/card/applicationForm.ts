import type { CountryEntry } from '@domain/services/useCountries'

/** The typed and chosen values, in the services' own names. */
export interface ApplicationForm {
  readonly countryCode: string
  /** The dialling code, digits only. */
  readonly mobileCode: string
  readonly province: string
  readonly city: string
  readonly firstName: string
  readonly lastName: string
  /** As a date field has it: "1990-03-05". */
  readonly birthDate: string
  readonly certificateNumber: string
  readonly sex: 'M' | 'F'
  readonly phoneNumber: string
  readonly mailAddress: string
  readonly addressEn: string
  readonly address: string
  readonly zipCode: string
  /** Where the photos are stored, "" for none. */
  readonly passportImage: string
  readonly addressImage: string
  readonly holdCertificateImage: string
}

export const emptyApplication: ApplicationForm = {
  countryCode: 'ZH',
  mobileCode: '86',
  province: '',
  city: '',
  firstName: '',
  lastName: '',
  birthDate: '',
  certificateNumber: '',
  sex: 'M',
  phoneNumber: '',
  mailAddress: '',
  addressEn: '',
  address: '',
  zipCode: '',
  passportImage: '',
  addressImage: '',
  holdCertificateImage: '',
}

/** Returns the country that the form stands for. The services' list need not have the initial code, "ZH". */
export function countryOf(form: ApplicationForm, countries: readonly CountryEntry[] = []): CountryEntry | undefined {
  const { countryCode, mobileCode } = form
  return countries.find(({ id }) => id === countryCode) ?? countries.find(entry => entry.mobileCode === mobileCode)
}

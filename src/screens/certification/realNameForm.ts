import type { CountryEntry } from '@domain/services/useCountries'

/** The typed and chosen values, under the names that the services use. */
export interface RealNameForm {
  /** The id of a country. */
  readonly country: string
  /** "1" is an identity card, "2" another document. */
  readonly idType: '1' | '2'
  readonly realName: string
  readonly idNumber: string
  readonly accountSex: 'M' | 'F'
  readonly career: string
  readonly address: string
  /** Where the photos are stored, "" for none. */
  readonly idHandImage: string
  readonly idFrontImage: string
  readonly idBackImage: string
}

export const emptyForm: RealNameForm = {
  country: '1',
  idType: '2',
  realName: '',
  idNumber: '',
  accountSex: 'M',
  career: '',
  address: '',
  idHandImage: '',
  idFrontImage: '',
  idBackImage: '',
}

/** The services take no identity card of this country. */
const WITHOUT_IDENTITY_CARD = '192'

/** Returns the types of document that the services take for this country. */
export function idTypesOf(country: string): readonly RealNameForm['idType'][] {
  return country === WITHOUT_IDENTITY_CARD ? ['2'] : ['2', '1']
}

/**
 * Returns the form as the screen shows it and the services get it: with a country of the list and a document of that country,
 * without blanks that the services refuse.
 */
export function shownForm(form: RealNameForm, countries: readonly CountryEntry[] = []): RealNameForm {
  const { id: country = '' } = countries.find(({ id }) => id === form.country) ?? countries[0] ?? {}
  const idType = idTypesOf(country).includes(form.idType) ? form.idType : '2'
  return { ...form, country, idType, realName: tidied(form.realName), idNumber: tidied(form.idNumber) }
}

function tidied(text: string): string {
  return text.trim().replace(/\s+/g, ' ')
}

/** Returns the record that the services expect, with its fields in their order. */
export function realNameApplication(btsAccount: string, form: RealNameForm) {
  return {
    address: form.address,
    btsAccount,
    career: form.career,
    country: form.country,
    idBackImage: form.idBackImage,
    idFrontImage: form.idFrontImage,
    idHandImage: form.idHandImage,
    idNumber: form.idNumber,
    idType: form.idType,
    realName: form.realName,
    sex: form.accountSex,
    token: 'token',
  }
}

/*
 * Binds contacts to an account and takes its application for certification. Both write to the
 * account's member record and copy its other fields over, so neither erases what the other stored.
 * The first binding needs just the code sent to the new contact; a replacement also needs a proof
 * for the contact's scene.
 */
import { languageOf } from '../../language.ts'
import { applied, bound } from '../../texts.ts'
import type { DataEndpoint, Endpoints } from '../endpoint.ts'
import { Refusal } from '../Refusal.ts'
import { countries } from './countries.ts'

/**
 * Serves both as the expected order of the fields and as the list of what is stored.
 */
const realNameFields = [
  'address',
  'btsAccount',
  'career',
  'country',
  'idBackImage',
  'idFrontImage',
  'idHandImage',
  'idNumber',
  'idType',
  'realName',
  'sex',
  'token',
]

/** The contacts and the certified identity of an account. */
export const certificationEndpoints: Endpoints = {
  'GET /api/getCountry': { form: 'plain', answer: () => countries },
  'GET /api/btsaccount/bindMobile': bind('mobile', 'userMobile', '06'),
  'GET /api/btsaccount/bindEmail': bind('email', 'emailAddress', '05'),

  'POST /api/btsaccount/realName': {
    form: 'secure',
    msg: applied,
    answer({ account, fields }, { members, photos }) {
      fields.expectTexts(realNameFields)
      if (fields.text('btsAccount') !== account) throw new Refusal('envelope and btsAccount name different accounts')
      if (fields.text('token') !== 'token') throw new Refusal('token must be "token"')
      if (!['1', '2'].includes(fields.text('idType'))) throw new Refusal('idType is 1 or 2')
      if (!['M', 'F'].includes(fields.text('sex'))) throw new Refusal('sex is M or F')
      // Ids are compared as texts, because the form sends "192" in quotes.
      if (!countries.some(({ id }) => String(id) === fields.text('country'))) throw new Refusal('unknown country')
      photos.expectIn(fields, ['idBackImage', 'idFrontImage', 'idHandImage'])
      const application = Object.fromEntries(realNameFields.map(name => [name, fields.text(name)]))
      // Reached only when every check has passed. A repeated application replaces the earlier one
      // and sets the flag back to 1.
      members.set(account, { ...members.get(account), realNameFlag: 1, application })
      return null
    },
  },
}

/** `scene`: of the code that has to be entered before a bound contact is replaced. */
function bind(parameter: string, contact: 'userMobile' | 'emailAddress', scene: string): DataEndpoint {
  return {
    form: 'plain',
    answer({ account, fields, request }, { codes, members }) {
      const receiver = fields.text(parameter)
      const member = members.get(account)
      // Comes before the proof is taken, so a wrong code does not use it up.
      codes.take(receiver, undefined, fields.value('validCode'))
      // An account without this contact has nothing to prove yet.
      if (member?.[contact]) codes.takeProof(account, scene)
      members.set(account, { ...member, [contact]: receiver })
      return bound[languageOf(request)]
    },
  }
}

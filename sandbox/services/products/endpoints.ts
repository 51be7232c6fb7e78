import type { Text } from '../../language.ts'
import type { Call, Endpoint, Office } from '../endpoint.ts'
import { Refusal } from '../Refusal.ts'

type Answer = (call: Call, office: Office) => unknown

/** Reads data of the account that the request names. */
export function accountRead(answer: Answer): Endpoint {
  return {
    form: 'plain',
    answer(call, office) {
      checkOwner(call, 'btsAccount')
      return answer(call, office)
    },
  }
}

/** Changes data of an account. `owner`: the parameter that names it, unless only the envelope does. */
export function accountChange(owner: 'btsAccount' | 'accountName' | undefined, answer: Answer, msg?: Text): Endpoint {
  return {
    form: 'secure',
    ...(msg && { msg }),
    answer(call, office) {
      if (call.fields.value('token') !== 'token') throw new Refusal('token must be "token"')
      if (owner) checkOwner(call, owner)
      return answer(call, office)
    },
  }
}

function checkOwner({ account, fields }: Call, name: string): void {
  if (fields.text(name) !== account) throw new Refusal(`${name} must be ${account}`)
}

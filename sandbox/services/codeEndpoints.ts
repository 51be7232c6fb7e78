import { notAContact } from '../texts.ts'
import { emailPattern, mobilePattern } from './contacts.ts'
import { type Call, duringCheck, type Endpoints, type Gate, type Office } from './endpoint.ts'
import { Refusal } from './Refusal.ts'

const duringLogin: Gate = (call, office) => call.fields.value('scene') === '17' && duringCheck(call, office)

/** Verification codes, sent to mobile numbers and e-mail addresses. */
export const codeEndpoints: Endpoints = {
  'GET /api/getValidCode': {
    form: 'plain',
    answer(call, { codes, members }) {
      const receiver = call.fields.text('receiver')
      // The misspelling is the real one. A contact that is being bound has no scene.
      const scene = call.fields.has('scence') ? call.fields.text('scence') : undefined
      if (scene !== undefined) checkReceiver(call, members, receiver)
      else if (!mobilePattern.test(receiver) && !emailPattern.test(receiver)) throw new Refusal(notAContact)
      codes.send(receiver, scene)
      return null
    },
  },

  'POST /api/getAccountValidateCode': {
    form: 'secure',
    isOpen: duringLogin,
    answer(call, { codes, members }) {
      const receiver = call.fields.text('receiver')
      checkReceiver(call, members, receiver)
      codes.send(receiver, call.fields.text('scene'))
      return null
    },
  },

  'GET /api/isValidCode': {
    form: 'plain',
    answer(call, { codes, members }) {
      const { account, fields } = call
      const [receiver, scene] = [fields.text('receiver'), fields.text('scene')]
      checkReceiver(call, members, receiver)
      codes.take(receiver, scene, fields.value('validCode'))
      codes.prove(account, scene)
      return null
    },
  },

  'POST /api/verifyInfo': {
    form: 'secure',
    isOpen: duringLogin,
    answer({ account, fields }, { codes, members, sessions, withdrawalMemos }) {
      const scene = fields.text('scene')
      if (fields.has('btsAccount') && fields.value('btsAccount') !== account)
        throw new Refusal('envelope and btsAccount name different accounts')
      const { userMobile, emailAddress } = members.get(account) ?? {}
      const receivers = new Map<unknown, string | undefined>([
        ['mobile', userMobile],
        ['email', emailAddress],
      ])
      codes.take(receivers.get(fields.value('receiverType')) ?? '', scene, fields.value('validCode'))
      if (scene === '17') return sessions.givePass(account)
      if (scene === '03') {
        const memo = `03|${fields.text('memo')}`
        withdrawalMemos.push({ account, memo })
        return memo
      }
      throw new Refusal(`scene ${scene} is not verified here`)
    },
  },
}

function checkReceiver({ account }: Call, members: Office['members'], receiver: string): void {
  const { userMobile, emailAddress } = members.get(account) ?? {}
  if (receiver !== userMobile && receiver !== emailAddress) throw new Refusal(`${account} has not bound ${receiver}`)
}

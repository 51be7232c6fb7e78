/*
 * Decides whether a login needs a code, opens sessions and registers accounts. `loginCheck`
 * answers true when no code is needed; otherwise it opens the check without which no pass is
 * accepted. Both login routes end in `logIn`, which proves the memo key, spends the nonce and,
 * where a code is wanted, the pass, and then opens the session. Registration records an inviter
 * only once the chain has accepted the new account.
 */
import { accountBy } from '../chain/lookups.ts'
import { languageOf } from '../language.ts'
import { registerAccount } from '../registerAccount.ts'
import { codeNeeded, registered } from '../texts.ts'
import { errorText } from '../UserError.ts'
import { always, type Call, duringCheck, type Endpoints, type Office } from './endpoint.ts'
import { openEnvelope, sealEnvelope } from './envelope.ts'
import { inviterOf } from './invitations/shareCode.ts'
import { Refusal } from './Refusal.ts'

/** Login and registration. */
export const accountEndpoints: Endpoints = {
  'POST /api/btsaccount/loginCheck': {
    form: 'secure',
    // A token that is sent along has to be valid.
    isOpen: ({ token }) => token === undefined,
    answer({ account, token }, office) {
      if (!wantsCode(account, token, office)) return true
      // `takePass` refuses every pass outside this time span, so the check has to start before the
      // code is entered.
      office.sessions.beginCheck(account)
      return false
    },
  },

  'POST /api/btsaccount/login': {
    form: 'plain',
    isOpen: always,
    answer(call, office) {
      const { fields } = call
      if (fields.value('device') !== 1) throw new Refusal('device must be 1')
      if (!['01', '02'].includes(fields.text('deviceOs'))) throw new Refusal('deviceOs is 01 or 02')
      return logIn(call, office)
    },
  },
  'FORM /api/btsaccount/login': { form: 'bare', isOpen: always, answer: logIn },

  'GET /api/btsaccount/getbtsAccount': {
    form: 'plain',
    isOpen: duringCheck,
    answer({ fields, account }, { members }) {
      fields.text('btsAccount')
      // An account without a member record gets flag 0 and no contacts.
      const { userMobile, emailAddress, realNameFlag = 0 } = members.get(account) ?? {}
      return { btsAccount: account, userMobile, emailAddress, realNameFlag }
    },
  },

  'GET /api/graph/base64/validCode': {
    form: 'plain',
    isOpen: always,
    answer: (_, { pictures }) => pictures.draw(),
  },

  'POST /api/btsaccount/create-acount': {
    form: 'bare',
    isOpen: always,
    answer({ request, fields }, { chain, members, pictures }) {
      const language = languageOf(request)
      try {
        const account = fields.record('accountDto')
        const name = account.text('name')
        if (fields.value('btsAccount') !== name) throw new Error('btsAccount must be the new name.')
        if (fields.value('regType') !== 'webapp') throw new Error('regType must be webapp.')
        // Stands before the registration, so an error here leaves the chain unchanged.
        pictures.take(fields.value('validCode'))
        registerAccount(chain, {
          name,
          owner_key: account.text('owner_key'),
          active_key: account.text('active_key'),
          memo_key: account.text('memo_key'),
          referrer: account.has('referrer') ? account.text('referrer') : undefined,
        })
        const invitedBy = fields.has('shareCode') && inviterOf(chain.objects, fields.text('shareCode'))
        if (invitedBy) members.set(name, { invitedBy })
        return registered(name)[language]
      } catch (error) {
        // The app reads the reason from `data`.
        const reason = errorText(error, language)
        throw new Refusal(reason, '0', reason)
      }
    },
  },
}

/** Whether a login takes a code. A valid token replaces it. */
function wantsCode(account: string, token: string | undefined, { members, sessions }: Office): boolean {
  // Without a token `ownerOf` finds no owner, so the code stays necessary. Another account's token
  // does not replace it either.
  return members.get(account)?.wantsCode === true && sessions.ownerOf(token) !== account
}

/** The account's name, encrypted with its memo key, proves who logs in. The token is encrypted to the same key. */
function logIn({ account, token, fields }: Call, office: Office) {
  const { chain, clock, sessions } = office
  const [key, nonce] = [fields.text('pubKey'), fields.text('nonce')]
  const name = openEnvelope(fields.text('data'), key, nonce)
  // The key comes from the caller and counts only if the chain lists it. An unknown name yields
  // undefined, which equals no key, and is refused here too.
  if (accountBy(chain.objects, name)?.options.memo_key !== key)
    throw new Refusal(`the key is not the memo key of ${name}`)
  if (account && account !== name) throw new Refusal('header and sealed name differ')
  // Recorded only after the key has matched. A login that then fails for want of a pass has still
  // spent its nonce and needs a new one.
  if (!sessions.takeNonce(key, nonce)) throw new Refusal('the nonce has been used before')
  if (wantsCode(name, token, office) && !sessions.takePass(name, fields.value('discode'))) throw new Refusal(codeNeeded)
  // Milliseconds times 1,000, as decimal text: 1700000000000 becomes "1700000000000000".
  const answerNonce = String(BigInt(clock.now()) * 1_000n)
  return { data: sealEnvelope(sessions.open(name), key, answerNonce), nonce: answerNonce }
}

import type { MemoData } from '@chainlib/chain/objects'
import { apiConfig, serviceMemoPublicKey, testAccount } from '@core/config'
import { serviceUrl } from '@core/http'
import { text as present } from '@core/i18n/text'
import { useText } from '@core/i18n/useText'
import { UserError } from '@core/UserError'
import { asUser } from '@domain/services/requests/asUser'
import { exchange, serviceLanguage } from '@domain/services/requests/direct'
import { sealForServices } from '@domain/services/requests/secureRequest'
import { loginEndpoint } from '@domain/services/session/login'
import { unlockForServices } from '@domain/services/session/unlockForServices'
import { findAccount } from '@domain/transactions/findOnChain'
import { AccountStore } from '@domain/user/AccountStore'
import { decodeMemo } from '@domain/wallet/keys/decodeMemo'
import { textOfMemo } from '@domain/wallet/keys/textOfMemo'
import { Button } from '@ui/Button'
import { Empty } from '@ui/Empty'
import { Field } from '@ui/fields/Field'
import { Banner } from '@ui/messages/Banner'
import { Screen } from '@ui/Screen'
import { useTask } from '@ui/useTask'
import { useState } from 'react'

type Sealed = Pick<MemoData, 'nonce' | 'message'>

/** The services take a login as a form, too. */
const postFormdata = asUser((endpoint, params, timeoutMs) =>
  exchange(
    endpoint,
    async () => {
      const { token = null } = AccountStore.getState()
      const fields = Object.entries({ ...params, lang: serviceLanguage(), token: String(token) })
      const body = new URLSearchParams(fields.map(([name, value]) => [name, String(value)]))
      const headers = { 'Content-Type': 'application/x-www-form-urlencoded' }
      return [serviceUrl(apiConfig.BASE, endpoint.path), { method: 'POST', headers, body: body.toString() }]
    },
    timeoutMs,
  ),
)

async function encrypt(memo: string): Promise<Sealed | undefined> {
  if (!(await unlockForServices()) || !memo) return undefined
  return sealForServices(await findAccount(testAccount.name), memo)
}

/** Checks that a memo can be read, without showing its text. */
async function decode({ nonce, message }: Sealed): Promise<void> {
  if (!(await unlockForServices())) return
  const memo = decodeMemo({ from: testAccount.memoPublicKey, to: serviceMemoPublicKey, nonce, message })
  if (textOfMemo(memo) === undefined) throw new UserError(present('app.memo_unreadable'))
}

async function logIn({ nonce, message }: Sealed): Promise<void> {
  const login = { data: message, nonce, pubKey: testAccount.memoPublicKey }
  const outcome = await postFormdata(loginEndpoint, login)
  if (outcome.kind === 'failed') throw outcome.error
  if (!('reply' in outcome)) return
  alert(JSON.stringify(outcome.reply))
  if (outcome.kind === 'done') await decode({ message: outcome.data.data, nonce: outcome.data.nonce })
}

/** For developers: what secure requests and logins are sealed with, tried with one account. */
export default function EncryptMemoDemo() {
  const text = useText()
  const [memo, setMemo] = useState<string>(testAccount.name)
  const [sealed, setSealed] = useState<Sealed>()
  const task = useTask((action: () => Promise<void>) => action())
  if (!testAccount.name) return <Empty />
  return (
    <Screen>
      <form className="form" onSubmit={event => event.preventDefault()}>
        <Field label={text('app.memo_plain')} value={memo} onValue={setMemo} />
        {task.error && <Banner level="error">{task.error}</Banner>}
        <div className="actions">
          <Button busy={task.busy} onClick={() => task.run(async () => setSealed((await encrypt(memo)) ?? sealed))}>
            {text('app.memo_encrypt')}
          </Button>
          <Button disabled={!sealed} onClick={() => sealed && task.run(() => decode(sealed))}>
            {text('app.memo_decrypt')}
          </Button>
          <Button disabled={!sealed} onClick={() => sealed && task.run(() => logIn(sealed))}>
            {text('app.memo_login')}
          </Button>
        </div>
      </form>
    </Screen>
  )
}

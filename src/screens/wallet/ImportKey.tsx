import { asError } from '@core/asError'
import { UserError } from '@core/UserError'
import { AccountChoiceStore } from '@domain/accounts/AccountChoiceStore'
import { accountsOfKeys } from '@domain/accounts/myAccounts'
import { walletChanged } from '@domain/accounts/userEvents'
import { AccountStore } from '@domain/user/AccountStore'
import { BalanceClaimActiveStore } from '@domain/wallet/balanceClaims'
import { importKeys, PrivateKeyStore } from '@domain/wallet/keys/PrivateKeyStore'
import { requestUnlock } from '@domain/wallet/keys/unlock'
import { Form } from '@ui/fields/Form'
import { focusMissing } from '@ui/fields/focusMissing'
import { LongField } from '@ui/fields/LongField'
import { Submit } from '@ui/fields/Submit'
import { NotificationActions } from '@ui/messages/NotificationActions'
import { Screen } from '@ui/Screen'
import { useTask } from '@ui/useTask'
import { useState } from 'react'
import { CurrentAccount } from './CurrentAccount'
import { describeKeys, type FoundKey, type FoundKeys, findKeys } from './findKeys'
import { needsWallet } from './needsWallet'
import { text, useText } from './text'
import { useFirstWallet } from './useFirstWallet'

/** Keys that wait for their import, by public key. */
type Pending = ReadonlyMap<string, FoundKey>
const none: Pending = new Map()

export default needsWallet(ImportKey)

function ImportKey() {
  const text = useText()
  const firstWallet = useFirstWallet()
  const [typed, setTyped] = useState('')
  const [found, setFound] = useState<FoundKeys>()
  // A text with several keys is not imported by itself. Its keys wait for the next import.
  const [pending, setPending] = useState(none)
  // Several keys in a row bring one question.
  const [isAsked, setAsked] = useState(false)
  const [isImported, setImported] = useState(false)

  const importing = useTask(async (form: HTMLFormElement) => {
    const scan = await findKeys(typed)
    const keys = new Map([...pending, ...scan.valid.map(key => [key.public_key_string, key] as const)])
    setFound(scan)
    setPending(keys)
    BalanceClaimActiveStore.setPubkeys([...keys.keys()]).catch(error => console.warn('No old balances found', error))
    if (scan.valid.length !== 1) return
    if (!firstWallet.ready) return focusMissing(form)
    await firstWallet.provide()
    const { keys: known } = PrivateKeyStore.getState()
    const fresh = [...keys.values()].filter(key => !known.has(key.public_key_string))
    if (fresh.length > 0) {
      if (!(await requestUnlock('wallet'))) return
      await store(fresh)
      setTyped('')
    }
    const accounts = await accountsOfKeys([...keys.keys()])
    if (fresh.length > 0) tellImported(fresh.length, accounts, isAsked)
    if (!isAsked) setAsked(await offerAccounts(accounts))
    setImported(true)
    setFound(undefined)
    setPending(none)
    if (fresh.length === 0) throw new UserError(text('wallet_importKey_imported'))
  })
  const submit = (form: HTMLFormElement) => {
    if (typed === '') focusMissing(form)
    else importing.run(form)
  }
  const count = found?.valid.length
  const remark = found && describeKeys(found)
  const advice = found && text(count === 0 ? 'wallet.invalid_key' : 'keys.waiting')
  return (
    <Screen>
      <Form busy={importing.busy} onSubmit={submit}>
        {firstWallet.fields}
        <LongField
          label={text('wallet_accountPrivateKey')}
          placeholder={text('wallet_accountPrivateKey_ph')}
          autoCapitalize="none"
          autoCorrect="off"
          required
          value={typed}
          onValue={setTyped}
          hint={count === 1 ? remark : advice}
          error={count === 1 ? undefined : remark}
        />
        <Submit error={importing.error}>{text('btn_ok')}</Submit>
        {isImported && <CurrentAccount />}
      </Form>
    </Screen>
  )
}

/** Names the accounts that the keys open. `isAsked`: none is offered any more, so the notice says where to open them. */
function tellImported(count: number, accounts: readonly string[], isAsked: boolean): void {
  const { currentAccount } = AccountStore.getState()
  // Without an open account none is named: they can be of others.
  const isNamed = currentAccount && accounts.length > 0
  const isLeft = isAsked && accounts.some(name => name !== currentAccount)
  const sentences = [
    text('keys.imported', { count }),
    isNamed && text('keys.now_of', { accounts: accounts.join(', ') }),
    isLeft && text('keys.open_later', { page: text('wallet.and_backup') }),
  ]
  NotificationActions.success(sentences.filter(Boolean).join(' '))
}

/** Opens the user's account, or asks which one that is. Resolves to whether it has asked. */
async function offerAccounts(accounts: readonly string[]): Promise<boolean> {
  const { currentAccount } = AccountStore.getState()
  // Also for known keys: their account may have been logged out.
  await walletChanged()
  if (currentAccount && currentAccount === AccountStore.getState().currentAccount) {
    AccountChoiceStore.ask(accounts.filter(name => name !== currentAccount))
  }
  return AccountChoiceStore.getState().choices.length > 0
}

async function store(keys: readonly FoundKey[]): Promise<void> {
  try {
    await importKeys(keys)
  } catch (cause) {
    if (cause instanceof UserError) throw cause
    throw new UserError(text('keys.import_failed', { reason: asError(cause).message }), { cause })
  }
}

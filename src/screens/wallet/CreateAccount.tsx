import { ChainStore } from '@chainlib/chain/cache/ChainStore'
import { messageOf, UserError } from '@core/UserError'
import { isOfWallet } from '@domain/accounts/myAccounts'
import { AccountNameInput } from '@domain/accounts/name/AccountNameInput'
import { walletNameRules } from '@domain/accounts/name/nameRules'
import { useNewName } from '@domain/accounts/name/useNewName'
import { createAccount } from '@domain/accounts/registration'
import { useMyAccounts } from '@domain/accounts/useMyAccounts'
import { useChain } from '@domain/live/useChainObject'
import { findAccount } from '@domain/transactions/findOnChain'
import type { AbortState, Outcome } from '@domain/transactions/operations'
import { Form } from '@ui/fields/Form'
import { focusMissing } from '@ui/fields/focusMissing'
import { Submit } from '@ui/fields/Submit'
import { Screen } from '@ui/Screen'
import { useDelayedNavigation } from '@ui/useDelayedNavigation'
import { usePageSignal } from '@ui/usePageSignal'
import { useTask } from '@ui/useTask'
import { useState } from 'react'
import { useNavigation } from 'react-router'
import { needsWallet } from './needsWallet'
import { RegistrarSelect } from './RegistrarSelect'
import { text, useText } from './text'
import { useFirstWallet } from './useFirstWallet'

export default needsWallet(CreateAccount)

const nextPage = '/settings/backup'

/** A new account whose keys come from the local wallet. The first one is free; an account of the user pays for each other one. */
function CreateAccount() {
  const text = useText()
  const navigateLater = useDelayedNavigation()
  const pageSignal = usePageSignal()
  const firstWallet = useFirstWallet()
  const myAccounts = useMyAccounts()
  const isFirst = myAccounts.length === 0
  const [name, setName] = useState('')
  const newName = useNewName(name, walletNameRules, isFirst)
  // An earlier request has taken effect, but its answer was lost or the app was closed. Another one finds the account. Its keys are in
  // the wallet: without one the name belongs to another user.
  const isLost = !firstWallet.fields && newName.remark === 'wallet_nameExist' && !myAccounts.includes(name)
  // Undefined until the chain has said whose it is. Until then the name counts as free.
  const isOwn = useChain(() => isLost && isOfWallet(name))
  const isValid = newName.valid || isOwn !== false
  const remark = isOwn === false && newName.remark ? text(newName.remark) : undefined
  const [registrar, setRegistrar] = useState<string>()
  const [sentName, setSentName] = useState<string>()
  // An account that is there already costs nothing more, such as the one that this form has just created.
  const isCreated = name === sentName && myAccounts.includes(name)
  const needsPayer = !isFirst && !isOwn && !isCreated

  const choosing = useTask(async (account: string) => {
    const status = ChainStore.getAccountMemberStatus(await findAccount(account))
    if (status !== 'lifetime') throw new UserError(text('wallet_mustBeLTM'))
    setRegistrar(account)
  })
  const creation = useTask(async () => {
    setSentName(name)
    await firstWallet.provide()
    if ((await create(name, isFirst ? undefined : registrar, pageSignal)) === 'cancelled') return
    // The new keys are in the wallet, whether or not the chain knows the name yet.
    await findAccount(name).catch(() => undefined)
    // Synchronously: the form would be free again for a moment.
    navigateLater(nextPage, 0, { flushSync: true })
  })
  const isDone = useNavigation().location?.pathname === nextPage
  const submit = (form: HTMLFormElement) => {
    if (isValid && firstWallet.ready && (!needsPayer || registrar)) creation.run()
    else focusMissing(form)
  }
  return (
    <Screen>
      <Form busy={creation.busy || isDone} onSubmit={submit}>
        <AccountNameInput
          placeholder={text('wallet_accountName_ph')}
          value={name}
          onValue={setName}
          error={isValid ? undefined : remark}
          hint={isValid && remark}
        />
        {(needsPayer || registrar) && (
          <RegistrarSelect accounts={myAccounts} chosen={registrar} onChoose={choosing.run} error={choosing.error} />
        )}
        {firstWallet.fields}
        <Submit error={creation.error}>{text('btn_ok')}</Submit>
      </Form>
    </Screen>
  )
}

async function create(name: string, registrar: string | undefined, signal: AbortState): Promise<Outcome> {
  try {
    return await createAccount(name, registrar, signal)
  } catch (cause) {
    throw new UserError(text('wallet_createCatch', { err: `${name}-${messageOf(cause)}` }), { cause })
  }
}

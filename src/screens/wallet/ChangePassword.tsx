import { feeAsset } from '@core/config'
import { useStore } from '@core/useStore'
import { checkPassword } from '@domain/accounts/password/checkPassword'
import { isInWallet, keepInWallet } from '@domain/accounts/password/keepInWallet'
import { type NewPassword, noPassword, PasswordInput } from '@domain/accounts/password/PasswordInput'
import { passwordChanged } from '@domain/accounts/userEvents'
import { useAccount } from '@domain/live/useChainObject'
import { WithdrawCertification } from '@domain/services/verification/WithdrawCertification'
import { changePassword } from '@domain/transactions/changePassword'
import { findAccount } from '@domain/transactions/findOnChain'
import { requireFee } from '@domain/transactions/plannedFee'
import { sendOperations } from '@domain/transactions/sendOperations'
import { PrivateKeyStore } from '@domain/wallet/keys/PrivateKeyStore'
import { WalletUnlockActions } from '@domain/wallet/keys/unlock'
import { openWalletName } from '@domain/wallet/WalletDb'
import { askUser, tellUser } from '@ui/dialogs/askUser'
import { Form } from '@ui/fields/Form'
import { Submit } from '@ui/fields/Submit'
import { Banner } from '@ui/messages/Banner'
import { Screen } from '@ui/Screen'
import { useTask } from '@ui/useTask'
import { useUnmountSignal } from '@ui/useUnmountSignal'
import { useState } from 'react'
import { useNavigate } from 'react-router'
import { text, useText } from './text'

/** The keys of the old password are locked this long after the confirm dialog has opened. */
const LOCK_AFTER = 3000

function lock() {
  WalletUnlockActions.lock()
}

async function giveNewKeys(name: string, password: string, signal: AbortSignal, openBackup: () => void): Promise<void> {
  try {
    const account = await findAccount(name)
    const isKept = isInWallet(account) && (await keepInWallet(account, password))
    const outcome = await sendOperations([['account_update', changePassword(account, password)]], {
      onConfirming: () => void setTimeout(lock, LOCK_AFTER),
      keepsKeys: true,
      appendParams: { type: 'summary', text: text('keys.new_password_for', { account: name }) },
      result: text('keys.password_changed', { account: name }),
      signal,
    })
    if (outcome !== 'included') return
    passwordChanged(name)
    tell(text('keys.lock_notice'), text('keys.write_down'), async () => {
      const title = text('keys.unlock_notice')
      const change = text('keys.old_void', { account: name })
      if (!isKept) tell(title, change)
      else if (await askUser(title, `${change} ${text('keys.new_backup')}`)) openBackup()
    })
  } catch (error) {
    lock()
    throw error
  }
}

function tell(title: string, message: string, then?: () => void) {
  tellUser(title, message, { onOK: then, height: 1 })
}

export default function ChangePassword({ account }: { account: string }) {
  const text = useText()
  const [typed, setTyped] = useState(noPassword)
  const [isRefused, setRefused] = useState(false)
  const [isProving, setProving] = useState(false)
  const unmountSignal = useUnmountSignal()
  const changing = useTask(giveNewKeys)
  // Before the user requests a code.
  const checking = useTask(async () => {
    const { id } = await findAccount(account)
    await requireFee('account_update', { payer: id, wish: feeAsset[0] })
    setProving(true)
  })
  const navigate = useNavigate()
  const chainAccount = useAccount(account)
  const wallet = useStore(PrivateKeyStore, () => chainAccount && isInWallet(chainAccount) && openWalletName())

  if (isProving) {
    const change = () => {
      setProving(false)
      changing.run(account, typed.password, unmountSignal(), () => navigate('/settings/backup'))
    }
    return (
      <Screen>
        <WithdrawCertification scene="02" onSubmit={change} onBack={() => setProving(false)} />
      </Screen>
    )
  }
  const submit = () => {
    const { valid } = checkPassword(typed.password, typed.confirmation, account)
    setRefused(!valid)
    changing.clear()
    if (valid) checking.run()
  }
  const type = (password: NewPassword) => {
    setTyped(password)
    setRefused(false)
  }
  return (
    <Screen>
      <Form busy={checking.busy || changing.busy} onSubmit={submit}>
        {/* Tells password managers whose password it is. */}
        <input type="hidden" autoComplete="username" value={account} />
        <PasswordInput value={typed} onValue={type} account={account} />
        {wallet && <Banner>{text('keys.password_note', { wallet, account })}</Banner>}
        <Submit error={isRefused ? text('wallet_passworkErrMsg') : (checking.error ?? changing.error)}>
          {text('btn_ok')}
        </Submit>
      </Form>
    </Screen>
  )
}

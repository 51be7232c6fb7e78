import { text } from '@core/i18n/text'
import { useText } from '@core/i18n/useText'
import { checkPassword } from '@domain/accounts/password/checkPassword'
import { type NewPassword, noPassword, PasswordInput } from '@domain/accounts/password/PasswordInput'
import { passwordChanged } from '@domain/accounts/userEvents'
import { WithdrawCertification } from '@domain/services/verification/WithdrawCertification'
import { changePassword } from '@domain/transactions/changePassword'
import { findAccount } from '@domain/transactions/findOnChain'
import { sendOperations } from '@domain/transactions/sendOperations'
import { WalletUnlockActions } from '@domain/wallet/keys/unlock'
import { tellUser } from '@ui/dialogs/askUser'
import { Form } from '@ui/fields/Form'
import { Submit } from '@ui/fields/Submit'
import { Screen } from '@ui/Screen'
import { useTask } from '@ui/useTask'
import { useUnmountSignal } from '@ui/useUnmountSignal'
import { useState } from 'react'

/** The keys of the old password are locked this long after the confirm dialog has opened. */
const LOCK_AFTER = 3000

function lock() {
  WalletUnlockActions.lock()
}

async function giveNewKeys(name: string, password: string, signal: AbortSignal): Promise<void> {
  try {
    const account = await findAccount(name)
    const outcome = await sendOperations([['account_update', changePassword(account, password)]], {
      onConfirming: () => void setTimeout(lock, LOCK_AFTER),
      keepsKeys: true,
      appendParams: { type: 'summary', text: text('wallet.new_password_for', { account: name }) },
      result: text('wallet.password_changed', { account: name }),
      signal,
    })
    if (outcome !== 'included') return
    passwordChanged(name)
    tell(text('wallet.lock_notice'), text('wallet.write_down'), () =>
      tell(text('wallet.unlock_notice'), text('wallet.old_password_void')),
    )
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

  if (isProving) {
    const change = () => {
      setProving(false)
      changing.run(account, typed.password, unmountSignal())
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
    setProving(valid)
  }
  const type = (password: NewPassword) => {
    setTyped(password)
    setRefused(false)
  }
  return (
    <Screen>
      <Form busy={changing.busy} onSubmit={submit}>
        {/* Tells password managers whose password it is. */}
        <input type="hidden" autoComplete="username" value={account} />
        <PasswordInput value={typed} onValue={type} account={account} />
        <Submit error={isRefused ? text('wallet_passworkErrMsg') : changing.error}>{text('btn_ok')}</Submit>
      </Form>
    </Screen>
  )
}

import { feeAsset } from '@core/config'
import { useStore } from '@core/useStore'
import { checkPassword } from '@domain/accounts/password/checkPassword'
import { losesKeys } from '@domain/accounts/password/keepInWallet'
import { type NewPassword, noPassword, PasswordInput } from '@domain/accounts/password/PasswordInput'
import { useAccount } from '@domain/live/useChainObject'
import { useCodeStep } from '@domain/services/verification/useCodeStep'
import { WithdrawCertification } from '@domain/services/verification/WithdrawCertification'
import { findAccount } from '@domain/transactions/findOnChain'
import { requireFee } from '@domain/transactions/plannedFee'
import { PrivateKeyStore } from '@domain/wallet/keys/PrivateKeyStore'
import { openWalletName } from '@domain/wallet/WalletDb'
import { Form } from '@ui/fields/Form'
import { Submit } from '@ui/fields/Submit'
import { Banner } from '@ui/messages/Banner'
import { Screen } from '@ui/Screen'
import { usePageSignal } from '@ui/usePageSignal'
import { useTask } from '@ui/useTask'
import { useState } from 'react'
import { useNavigate } from 'react-router'
import { giveNewKeys } from './giveNewKeys'
import { useText } from './text'

export default function ChangePassword({ account }: { account: string }) {
  const text = useText()
  const [typed, setTyped] = useState(noPassword)
  const [isRefused, setRefused] = useState(false)
  const { codeStep, verify } = useCodeStep()
  const navigate = useNavigate()
  const pageSignal = usePageSignal()
  const changing = useTask(giveNewKeys)
  // Before the user requests a code.
  const checking = useTask(async () => {
    const { id } = await findAccount(account)
    await requireFee('account_update', { payer: id, wish: feeAsset[0] })
    if (await verify({ scene: '02' }))
      changing.run(account, typed.password, pageSignal, () => navigate('/settings/backup'))
  })
  const chainAccount = useAccount(account)
  const wallet = useStore(PrivateKeyStore, () => chainAccount && losesKeys(chainAccount) && openWalletName())

  if (codeStep) {
    return (
      <Screen>
        <WithdrawCertification {...codeStep} />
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

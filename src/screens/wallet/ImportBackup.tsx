import { pickFile } from '@core/files'
import { useStore } from '@core/useStore'
import { PasswordField } from '@domain/accounts/password/PasswordField'
import { useAccountsOfWallet } from '@domain/accounts/useAccountsOfWallet'
import { walletPicked } from '@domain/accounts/userEvents'
import { AccountStore } from '@domain/user/AccountStore'
import { BackupActions } from '@domain/wallet/backup/BackupActions'
import { type BackupFile, BackupStore } from '@domain/wallet/backup/BackupStore'
import { openBackup } from '@domain/wallet/backup/openBackup'
import { editWalletName, suggestWalletName } from '@domain/wallet/backup/walletName'
import { restoreWallet } from '@domain/wallet/manageWallets'
import type { WalletContent } from '@domain/wallet/storage/database'
import { WalletManagerStore } from '@domain/wallet/WalletManagerStore'
import { Button } from '@ui/Button'
import { Field } from '@ui/fields/Field'
import { Form } from '@ui/fields/Form'
import { Submit } from '@ui/fields/Submit'
import { Banner } from '@ui/messages/Banner'
import { Screen } from '@ui/Screen'
import { usePageSignal } from '@ui/usePageSignal'
import { useTask } from '@ui/useTask'
import { useState } from 'react'
import { CurrentAccount } from './CurrentAccount'
import { FileTile } from './FileTile'
import { needsWallet } from './needsWallet'
import { useText } from './text'

const FIRST_WALLET = 'default'

export default needsWallet(ImportBackup)

function ImportBackup() {
  const file = useStore(BackupStore, state => state.file)
  const [content, setContent] = useState<WalletContent>()
  const [isFirst, setFirst] = useState(false)
  const [restored, setRestored] = useState<string>()
  const pageSignal = usePageSignal()
  const restoring = useTask(async (name: string, content: WalletContent) => {
    await restoreWallet(name, content)
    await walletPicked(pageSignal)
    setRestored(name)
    BackupActions.reset()
  })
  const open = (content: WalletContent) => {
    // The user may have dropped the file while it was being opened.
    if (BackupStore.getState().file !== file) return
    setContent(content)
    const { current_wallet, wallet_names } = WalletManagerStore.getState()
    if (current_wallet || wallet_names.includes(FIRST_WALLET)) return
    setFirst(true)
    restoring.run(FIRST_WALLET, content)
  }
  if (restored) return <Restored name={restored} />
  // The first wallet needs no name of its own, unless it cannot be restored by the usual one.
  const isNamed = content && !(isFirst && restoring.busy)
  return (
    <Screen>
      {!file?.isBackup && <PickForm isRefused={file !== undefined} />}
      {file?.isBackup && !isNamed && <PasswordForm key={file.sha1} file={file} onOpen={open} busy={restoring.busy} />}
      {file && isNamed && (
        <NameForm
          suggestion={suggestWalletName(file.name)}
          busy={restoring.busy}
          error={restoring.error}
          onName={name => {
            setFirst(false)
            restoring.run(name, content)
          }}
        />
      )}
    </Screen>
  )
}

function Restored({ name }: { name: string }) {
  const text = useText()
  const accounts = useAccountsOfWallet()
  // Until the user has said which account is theirs, none is named here: others can have made them.
  const account = useStore(AccountStore, user => user.currentAccount)
  return (
    <Screen>
      <div className="form">
        <Banner level="success">
          <span className="words">{text('wallet_importBackup_success', { name })}</span>
        </Banner>
        {account && accounts?.includes(account) && <p>{text('keys.opens', { accounts: accounts.join(', ') })}</p>}
        <CurrentAccount />
      </div>
    </Screen>
  )
}

function PickForm({ isRefused }: { isRefused: boolean }) {
  const text = useText()
  const reading = useTask(BackupActions.incomingWebFile)
  return (
    <div className="form">
      {isRefused ? (
        <Banner level="error">{text('wallet_importBackup_invalidFormat')}</Banner>
      ) : (
        <p className="words">{text('wallet_importBackupDes')}</p>
      )}
      {reading.error && <Banner level="error">{reading.error}</Banner>}
      <Button look="primary" wide busy={reading.busy} onClick={() => pickFile(reading.run)}>
        {text('wallet_selectFile')}
      </Button>
    </div>
  )
}

interface PasswordFormProps {
  file: BackupFile
  onOpen(content: WalletContent): void
  busy: boolean
}

function PasswordForm({ file, onOpen, busy }: PasswordFormProps) {
  const text = useText()
  const [password, setPassword] = useState('')
  const opening = useTask(async () => onOpen(await openBackup(password, file.contents)))
  return (
    <Form busy={busy || opening.busy} onSubmit={opening.run}>
      <FileTile file={file} />
      <PasswordField
        label={text('wallet_password')}
        placeholder={text('wallet_password_ph')}
        autoFocus
        value={password}
        onValue={typed => {
          setPassword(typed)
          opening.clear()
        }}
        hint={opening.error && text('wallet.log_in_by_key')}
        error={opening.error}
      />
      <div className="actions">
        <Button onClick={() => BackupActions.reset()}>{text('wallet_importBackup_reset')}</Button>
        <Button look="primary" type="submit" busy={busy || opening.busy}>
          {text('wallet_importBackup_ok')}
        </Button>
      </div>
    </Form>
  )
}

interface NameFormProps {
  suggestion: string
  busy: boolean
  error: string | undefined
  onName(name: string): void
}

function NameForm({ suggestion, busy, error, onName }: NameFormProps) {
  const text = useText()
  const [name, setName] = useState(suggestion)
  const names = useStore(WalletManagerStore, state => state.wallet_names)
  const isFree = name !== '' && (busy || !names.includes(name))
  return (
    <Form busy={busy} onSubmit={() => onName(name)}>
      <Field
        label={text('wallet_importBackup_name')}
        placeholder={text('wallet_importBackup_name_ph')}
        autoCapitalize="none"
        autoCorrect="off"
        spellCheck={false}
        value={name}
        onValue={typed => setName(editWalletName(name, typed))}
        error={isFree ? undefined : text('wallet_importBackup_name_ph')}
      />
      <Submit error={error} disabled={!isFree}>
        {text('btn_ok')}
      </Submit>
    </Form>
  )
}

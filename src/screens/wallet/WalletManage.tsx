import { useStore } from '@core/useStore'
import { wayBackTo } from '@core/wayBack'
import { useAccountsOfWallet } from '@domain/accounts/useAccountsOfWallet'
import { openWalletPicked, walletChanged, walletPicked } from '@domain/accounts/userEvents'
import type { AbortState } from '@domain/transactions/operations'
import { AccountStore } from '@domain/user/AccountStore'
import { requestUnlock } from '@domain/wallet/keys/unlock'
import { deleteWallet, switchWallet } from '@domain/wallet/manageWallets'
import { WalletManagerStore } from '@domain/wallet/WalletManagerStore'
import { askUser, tellUser } from '@ui/dialogs/askUser'
import { XNSelect } from '@ui/fields/XNSelect'
import { Banner } from '@ui/messages/Banner'
import { NotificationActions } from '@ui/messages/NotificationActions'
import { Screen } from '@ui/Screen'
import { usePageSignal } from '@ui/usePageSignal'
import { useTask } from '@ui/useTask'
import { XNFullButton } from '@ui/XNFullButton'
import { FileDown, FileUp, KeyRound, LockKeyhole } from 'lucide-react'
import { Link, useNavigate } from 'react-router'
import { needsWallet } from './needsWallet'
import { text, useText } from './text'
import styles from './WalletManage.module.css'

const actions = [
  { label: 'wallet_importKey', to: '/settings/import-key', Icon: KeyRound },
  { label: 'wallet_backup', to: '/settings/backup', Icon: FileDown },
  { label: 'wallet_importBackup', to: '/settings/import-backup', Icon: FileUp },
  { label: 'wallet_modifyPassword', to: '/settings/change-password', Icon: LockKeyhole },
] as const

export default needsWallet(WalletManage)

function WalletManage() {
  const text = useText()
  const navigate = useNavigate()
  const names = useStore(WalletManagerStore, state => state.wallet_names)
  const current = useStore(WalletManagerStore, state => state.current_wallet)
  const account = useStore(AccountStore, user => user.currentAccount)
  const accounts = useAccountsOfWallet()
  const change = useTask((task: () => Promise<void>) => task())
  const pageSignal = usePageSignal()
  return (
    <Screen flush>
      <div className={`form ${styles['wallets']}`}>
        {names.length > 0 ? (
          <XNSelect
            label={text('settings_currentWallet')}
            value={current ?? ''}
            data={names.map(name => ({ text: name, value: name }))}
            busy={change.busy}
            onChoose={({ value }) =>
              change.run(() => (value === current ? openWalletPicked(pageSignal) : pick(value, pageSignal)))
            }
            isDelete
            onDeleteItem={({ value }) => change.run(() => remove(value))}
          />
        ) : (
          <p>{text('wallet.none_yet')}</p>
        )}
        {names.length > 0 && !account && !change.busy && <NoAccount isVoid={accounts?.length === 0} />}
        {change.error && <Banner level="error">{change.error}</Banner>}
      </div>
      <ul className="menu-list">
        {actions.map(({ label, to, Icon }) => (
          <XNFullButton
            key={to}
            label={text(label)}
            // The other rows are about the wallet, whose password is another one.
            subject={label === 'wallet_modifyPassword' ? account : undefined}
            icon={<Icon className="icon" />}
            onClick={() => navigate(to, { state: wayBackTo('/settings/wallet-manage') })}
          />
        ))}
      </ul>
    </Screen>
  )
}

/** `isVoid`: no key of the open wallet opens an account. */
function NoAccount({ isVoid }: { isVoid: boolean }) {
  const text = useText()
  if (!isVoid) return <p>{text('keys.no_account')}</p>
  return (
    <>
      <p>{text('keys.open_none')}</p>
      <Link className="text-button" to="/accountLogin">
        {text('webapp.login.toLogin')}
      </Link>
    </>
  )
}

async function switchTo(name: string): Promise<void> {
  await switchWallet(name)
  NotificationActions.success(text('keys.switched', { name }))
}

async function pick(name: string, signal: AbortState): Promise<void> {
  await switchTo(name)
  await walletPicked(signal)
}

async function remove(name: string): Promise<void> {
  const { wallet_names, current_wallet } = WalletManagerStore.getState()
  if (!(await requestUnlock('wallet'))) return
  const question = `${text('wallet_confirmDelete')} ${text('keys.delete_loss')}`
  if (!(await askUser(text('message_title'), question, name))) return
  const isGone = await deleteWallet(name)
  const next = wallet_names.filter(other => other !== name).at(-1)
  const isLast = next === undefined
  if (name === current_wallet && !isLast) {
    await switchTo(next)
    await walletChanged()
  }
  if (isGone) NotificationActions.success(text('keys.deleted', { name }))
  else {
    const message = text('keys.held_elsewhere', { name })
    tellUser(text('message_title'), message, { onOK: isLast ? reload : undefined })
  }
  if (!isLast) return
  await walletChanged()
  // The delay lets the user read the notice.
  if (isGone) setTimeout(reload, 250)
}

/** Removes everything of the last wallet from memory. */
function reload(): void {
  location.reload()
}

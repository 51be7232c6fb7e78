import type { ChainAccount } from '@chainlib/chain/objects'
import { keys } from '@core/i18n/texts/keys'
import { textsOf } from '@core/i18n/textsOf'
import { useStore } from '@core/useStore'
import { publicKeysOf } from '@domain/wallet/keys/accountKeys'
import { keyring } from '@domain/wallet/keys/keyring'
import { requestUnlock, WalletUnlockStore } from '@domain/wallet/keys/unlock'
import { Dialog } from '@ui/dialogs/Dialog'
import { LongField } from '@ui/fields/LongField'
import { Banner } from '@ui/messages/Banner'
import { notifyError } from '@ui/messages/notifyError'
import { KeyRound } from 'lucide-react'
import { useState } from 'react'
import styles from './KeysView.module.css'

const { useText } = textsOf(keys)

/** The account's name. A tap shows its keys, as far as they are open, and only as long as they are. */
export function KeysView({ account }: { account: ChainAccount }) {
  const text = useText()
  const isLocked = useStore(WalletUnlockStore, () => WalletUnlockStore.locked)
  const [isOpen, setOpen] = useState(false)
  if (isOpen && isLocked) setOpen(false)
  const open = async () => {
    try {
      if (await requestUnlock(publicKeysOf(account))) setOpen(true)
    } catch (error) {
      notifyError(error)
    }
  }
  return (
    <>
      <button type="button" className={`text-button ${styles['account']}`} onClick={open}>
        {account.name}
        <KeyRound className="icon" />
      </button>
      <Dialog open={isOpen} title={text('account_keysview')} onClose={() => setOpen(false)}>
        <Keys account={account} />
      </Dialog>
    </>
  )
}

function Keys({ account: { owner, active, options } }: { account: ChainAccount }) {
  const text = useText()
  const [ownerKey = ''] = owner.key_auths[0] ?? []
  const [activeKey = ''] = active.key_auths[0] ?? []
  const wif = text('account_wif_key')
  const rows = [
    { id: 'owner', label: text('account_owner_key'), value: ownerKey },
    { id: 'owner-wif', label: wif, value: wifOf(ownerKey) },
    { id: 'active', label: text('account_active_key'), value: activeKey },
    { id: 'active-wif', label: wif, value: wifOf(activeKey) },
    { id: 'memo', label: text('account_memo_key'), value: options.memo_key },
  ]
  return (
    <>
      <Banner level="warning">{text('account.wif_warning')}</Banner>
      <div className={`form ${styles['keys']}`}>
        {rows.map(({ id, label, value }) => (
          <LongField key={id} label={`${label}：`} value={value} />
        ))}
      </div>
    </>
  )
}

function wifOf(publicKey: string): string {
  return (publicKey && keyring.find(publicKey)?.toWif()) || ''
}

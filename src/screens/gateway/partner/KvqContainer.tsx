import { storage } from '@core/storage'
import { Screen } from '@ui/Screen'
import { SwipeTabs } from '@ui/SwipeTabs'
import { useState } from 'react'
import { useText } from '../text'
import styles from './Kvq.module.css'
import { KvqTopUp } from './KvqTopUp'
import { KvqWithdraw } from './KvqWithdraw'

const views = [KvqTopUp, KvqWithdraw] as const

/** Deposits and withdrawals of KVQ. The shared record "KvqTabs" says which tab opens, "0" or "1"; without it, the first. */
export default function KvqContainer({ account }: { account: string }) {
  const text = useText()
  const [open, setOpen] = useState(() => (storage.shared('KvqTabs') === '1' ? 1 : 0))
  const View = views[open]
  return (
    <Screen flush className={styles['page']}>
      <SwipeTabs
        tabs={[text('webapp.wallet.upCoin'), text('gateway.cash_out')]}
        open={open}
        onOpen={setOpen}
        ground="ink"
      >
        {View && <View account={account} />}
      </SwipeTabs>
    </Screen>
  )
}

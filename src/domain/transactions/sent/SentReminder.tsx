import { useStore } from '@core/useStore'
import { AccountStore } from '@domain/user/AccountStore'
import { Banner } from '@ui/messages/Banner'
import { useText } from '../text'
import { sentTransactions } from './sentTransactions'

/** Says that a transaction of the current account has no result yet, where no notices show. */
export default function SentReminder() {
  const text = useText()
  const account = useStore(AccountStore, ({ currentAccount }) => currentAccount)
  const isPending = sentTransactions.read().some(sent => sent.account === account)
  return isPending && <Banner>{text('transaction.searching')}</Banner>
}

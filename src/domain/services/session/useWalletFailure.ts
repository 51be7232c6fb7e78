import { useStore } from '@core/useStore'
import { WalletDb } from '@domain/wallet/WalletDb'
import { useText } from '../text'

/** Returns why the password of the wallet counts as wrong. Undefined unless the wallet could not be opened. */
export function useWalletFailure(): string | undefined {
  const text = useText()
  const reason = useStore(WalletDb, state => state.error)
  return reason && text('transaction.wallet_closed', { reason })
}

import { useText } from '@core/i18n/useText'
import { useStore } from '@core/useStore'
import { AccountStore } from '@domain/user/AccountStore'
import { Link } from 'react-router'

/** Says that an account has no coins. Leads to the deposits from the current account only, because they arrive there. */
export function NoCoins({ account }: { account: string | undefined }) {
  const text = useText()
  const isCurrent = useStore(AccountStore, state => state.currentAccount === account)
  return (
    <div>
      <p>{text('account.no_coins')}</p>
      {isCurrent && (
        <Link className="text-button" to="/account/recDraw">
          {text('webapp.wallet.upCoin')}
        </Link>
      )}
    </div>
  )
}

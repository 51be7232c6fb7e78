import { useStore } from '@core/useStore'
import { useAccountsOfWallet } from '@domain/accounts/useAccountsOfWallet'
import { AccountStore } from '@domain/user/AccountStore'
import { ButtonLink } from '@ui/ButtonLink'
import { Banner } from '@ui/messages/Banner'
import { useText } from './text'

/** Names the account that is open after a wallet or key has been added, and leads to its assets. Warns if the keys open none. */
export function CurrentAccount() {
  const text = useText()
  const accounts = useAccountsOfWallet()
  const account = useStore(AccountStore, user => user.currentAccount)
  return (
    <>
      {accounts?.length === 0 && <Banner level="warning">{text('keys.open_none')}</Banner>}
      {account && (
        <>
          <p>{text('keys.current_account', { account })}</p>
          <ButtonLink wide to="/account/myProperty">
            {text('webapp.account.portfolio')}
          </ButtonLink>
        </>
      )}
    </>
  )
}

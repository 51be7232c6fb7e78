import { useStore } from '@core/useStore'
import { AccountStore } from '@domain/user/AccountStore'
import { ButtonLink } from '@ui/ButtonLink'
import { useText } from './text'

/** Names the account that is open after a wallet or key has been added, and leads to its assets. */
export function CurrentAccount() {
  const text = useText()
  const account = useStore(AccountStore, user => user.currentAccount)
  if (!account) return null
  return (
    <>
      <p>{text('keys.current_account', { account })}</p>
      <ButtonLink wide to="/account/myProperty">
        {text('webapp.account.portfolio')}
      </ButtonLink>
    </>
  )
}

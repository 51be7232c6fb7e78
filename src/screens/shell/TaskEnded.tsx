import { transactionClose } from '@core/shell/transactionClose'
import { useIsInShell } from '@core/shell/useIsInShell'
import { Button } from '@ui/Button'
import { ButtonLink } from '@ui/ButtonLink'
import { Empty } from '@ui/Empty'
import { Screen } from '@ui/Screen'
import { useText } from './text'

/**
 * Leads on from a page whose task has ended. The phone's shell closes the page by itself, but not after an error, nor if the result of a
 * transaction was late. Notices tell the result.
 */
export function TaskEnded() {
  const text = useText()
  const isInShell = useIsInShell()
  return (
    <Screen>
      <Empty>
        {isInShell ? (
          <Button onClick={transactionClose}>{text('app.close')}</Button>
        ) : (
          <ButtonLink to="/account/orderManage">{text('webapp.account.orderManage')}</ButtonLink>
        )}
      </Empty>
    </Screen>
  )
}

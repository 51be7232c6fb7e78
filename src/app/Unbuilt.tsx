import { useText } from '@core/i18n/useText'
import { useStore } from '@core/useStore'
import { AccountStore } from '@domain/user/AccountStore'
import { Button } from '@ui/Button'
import { Empty } from '@ui/Empty'
import { Screen } from '@ui/Screen'
import { useNavigate } from 'react-router'

/** Placeholder for a screen that is not built yet, with a link to the login. */
export function Unbuilt() {
  const text = useText()
  const navigate = useNavigate()
  const isVisitor = useStore(AccountStore, state => state.currentAccount === undefined)
  return (
    <Screen>
      <Empty>
        <p>{text('app.unbuilt')}</p>
        {isVisitor && (
          <Button look="primary" onClick={() => navigate('/accountLogin')}>
            {text('webapp.login.toLogin')}
          </Button>
        )}
      </Empty>
    </Screen>
  )
}

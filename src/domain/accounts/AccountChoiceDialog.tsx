import { account } from '@core/i18n/texts/account'
import { textsOf } from '@core/i18n/textsOf'
import { useStore } from '@core/useStore'
import { AccountStore } from '@domain/user/AccountStore'
import { Dialog } from '@ui/dialogs/Dialog'
import { Checkbox } from '@ui/fields/Checkbox'
import { Submit } from '@ui/fields/Submit'
import { useId, useState } from 'react'
import styles from './AccountChoiceDialog.module.css'
import { AccountChoiceStore } from './AccountChoiceStore'
import { accountNamed } from './userEvents'

const { useText } = textsOf(account)

/** The question of `AccountChoiceStore`. Rendered once, by the frame. */
export function AccountChoiceDialog() {
  const choices = useStore(AccountChoiceStore, state => state.choices)
  return choices.length > 0 && <Question key={choices.join()} choices={choices} />
}

function Question({ choices }: { choices: readonly string[] }) {
  const text = useText()
  const name = useId()
  const current = useStore(AccountStore, user => user.currentAccount)
  const [picked, setPicked] = useState<string>()
  // An open account stays if the user confirms without a choice.
  const chosen = picked ?? current
  const close = () => AccountChoiceStore.ask([])
  return (
    <Dialog
      open
      title={text(current ? 'webapp.account.open_another' : 'webapp.account.which_is_yours')}
      onClose={close}
      onSubmit={() => {
        if (chosen === current) close()
        else if (chosen) accountNamed(chosen)
      }}
    >
      <p>{text('webapp.account.others_can_make')}</p>
      <div className={styles['accounts']}>
        {[...(current ? [current] : []), ...choices].map(account => (
          <Checkbox
            key={account}
            type="radio"
            {...{ name }}
            checked={account === chosen}
            onChange={() => setPicked(account)}
          >
            {account}
          </Checkbox>
        ))}
      </div>
      <Submit disabled={!chosen}>{text('btn_ok')}</Submit>
    </Dialog>
  )
}

import type { GatewayTradePair } from '@domain/services/ZorbDexMethod'
import type { usePaymentTask } from '@domain/transactions/usePaymentTask'
import { Form } from '@ui/fields/Form'
import { Submit } from '@ui/fields/Submit'
import { Screen } from '@ui/Screen'
import { type ReactNode, useState } from 'react'
import { AvailableHead } from './AvailableHead'
import { useText } from './text'
import type { Available } from './useAvailable'
import styles from './WithdrawForm.module.css'
import { WithdrawNotes } from './WithdrawNotes'

export interface WithdrawalProps {
  pair: GatewayTradePair
  /** Name of the account that pays. */
  account: string
  available: Available
  /** Shows above the fields. */
  notice: ReactNode
  /** `result` says what has been paid, if that is known. */
  onSent(result?: string): void
  /** Result of the previous withdrawal. Shows until something is typed. */
  lastResult?: string | undefined
}

interface WithdrawFormProps extends Pick<WithdrawalProps, 'pair' | 'available' | 'lastResult'> {
  /** Sends the payment that the fields describe. */
  task: ReturnType<typeof usePaymentTask<[]>>
  /** The fields. */
  children: ReactNode
}

export function WithdrawForm({ pair, available, lastResult, task, children }: WithdrawFormProps) {
  const text = useText()
  const [isTyped, setTyped] = useState(false)
  const edit = () => {
    task.clear()
    setTyped(true)
  }
  return (
    <Screen flush>
      <AvailableHead {...available} />
      {/* Typing clears the error, which is about the values that were sent. */}
      <Form className={`form ${styles['fields']}`} busy={task.busy} onSubmit={() => task.run()} onInput={edit}>
        {children}
        <Submit error={task.error} done={isTyped ? undefined : lastResult}>
          {text('webapp.wallet.confirm')}
        </Submit>
        <WithdrawNotes pair={pair} />
      </Form>
    </Screen>
  )
}

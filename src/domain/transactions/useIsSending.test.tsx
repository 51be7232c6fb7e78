import { TransactionBuilder } from '@chainlib/chain/transaction/TransactionBuilder'
import { drawText } from '@testing/drawText'
import { pendingTransaction } from '@testing/pendingTransaction'
import { expect, test, vi } from 'vitest'
import { TransactionConfirmActions } from './TransactionConfirmActions'
import { TransactionConfirmStore } from './TransactionConfirmStore'
import { useIsSending } from './useIsSending'

const Page = () => (useIsSending() ? 'busy' : 'free')

test('a payment is under way until its answer, also after the user has declined another one', async () => {
  const drawing = drawText(<Page />)
  let include = (_: Awaited<ReturnType<TransactionBuilder['broadcast']>>) => {}
  const ask = () => {
    const transaction = new TransactionBuilder()
    vi.spyOn(transaction, 'finalize').mockResolvedValue()
    vi.spyOn(transaction, 'sign').mockReturnValue()
    vi.spyOn(transaction, 'broadcast').mockReturnValue(new Promise(resolve => (include = resolve)))
    const task = pendingTransaction({ transaction })
    TransactionConfirmStore.confirm(task)
    return task
  }
  const { settle } = ask()
  TransactionConfirmActions.broadcast()
  await vi.waitFor(() => expect(drawing.text()).toBe('busy'))
  const answer = include
  ask()
  TransactionConfirmActions.close()
  drawing.draw(<Page />)
  expect(drawing.text()).toBe('busy')
  answer([{ id: '', block_num: 7, trx_num: 0, trx: {} }])
  await vi.waitFor(() => expect(drawing.text()).toBe('free'))
  expect(settle).toHaveBeenCalledWith('included')
  drawing.remove()
})

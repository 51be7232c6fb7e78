import { setChainNode } from '@chainlib/chain/ChainNode'
import { ChainStore } from '@chainlib/chain/cache/ChainStore'
import { AccountActions } from '@domain/user/AccountActions'
import { WalletManagerStore } from '@domain/wallet/WalletManagerStore'
import { drawText } from '@testing/drawText'
import { ScriptedNode } from '@testing/ScriptedNode'
import { joinWorld, leaveWorld } from '@testing/testWorld'
import { expect, test, vi } from 'vitest'
import { paymentText } from '../paymentText'
import { Transaction } from './Transaction'

const asset = (id: string, symbol: string) => ({ id, symbol, precision: 2, issuer: '1.2.3', options: {} })
const coins = [asset('1.3.1', 'ZORB.BTC'), asset('1.3.2', 'JADE.BTC'), asset('1.3.3', 'SANDBOX.BTC')]

test('no coin can pass for another one: dialog and notice show whole symbols', async () => {
  vi.spyOn(console, 'info').mockReturnValue()
  const head = { id: '2.1.0', time: new Date().toISOString().slice(0, 19), recent_slots_filled: '0' }
  setChainNode(new ScriptedNode([head, ...coins, { id: '1.2.6', name: 'marble-21' }]))
  await ChainStore.resetCache()
  const fee = { amount: 0, asset_id: '1.3.1' }
  for (const { id, symbol } of coins) {
    const amount = { amount: 10, asset_id: id }
    const payment = { fee, from: '1.2.5', to: '1.2.6', amount }
    const order = { fee, amount_to_sell: { amount: 940_000, asset_id: '1.3.1' }, min_to_receive: amount }
    const drawing = drawText(
      <Transaction
        operations={[
          [0, payment],
          [1, order],
        ]}
        appendParams={{ type: 'buy' }}
      />,
    )
    await vi.waitFor(() => expect(drawing.text()).toContain(`94,000.00 ZORB.BTC/${symbol}`))
    expect(drawing.text().split(`0.1\u00a0${symbol}`)).toHaveLength(3)
    drawing.remove()
    expect(paymentText(payment)).toContain(`0.1 ${symbol}`)
  }
})

test('a payment names the payer once the user has a second account, or a wallet that can have one', async () => {
  const world = await joinWorld('payers')
  AccountActions.linkAccount('harbor-7')
  AccountActions.setLinkedAccounts(new Set(['harbor-7']))
  const amount = { amount: 10, asset_id: '1.3.0' }
  const payment = { fee: amount, from: '1.2.1124470', to: '1.2.1124512', amount }
  const drawing = drawText(<Transaction operations={[[0, payment]]} />)
  await vi.waitFor(() => expect(drawing.text()).toContain('marble-21'))
  await vi.waitFor(() => expect(drawing.text()).not.toContain('harbor-7'))
  AccountActions.setLinkedAccounts(new Set(['harbor-7', 'pebble-3']))
  await vi.waitFor(() => expect(drawing.text()).toContain('harbor-7'))
  AccountActions.setLinkedAccounts(new Set(['harbor-7']))
  await vi.waitFor(() => expect(drawing.text()).not.toContain('harbor-7'))
  WalletManagerStore.set({ wallet_names: ['default', 'second'], current_wallet: 'default' })
  await vi.waitFor(() => expect(drawing.text()).toContain('harbor-7'))
  drawing.remove()
  await leaveWorld(world)
})

import { AccountActions } from '@domain/user/AccountActions'
import { drawText } from '@testing/drawText'
import { memoryStorage } from '@testing/memoryStorage'
import { MemoryRouter } from 'react-router'
import { expect, test, vi } from 'vitest'
import { NoCoins } from './NoCoins'

vi.stubGlobal('localStorage', memoryStorage(new Map()))

test.each([
  ['harbor-7', '此账户里还没有币充值'],
  ['marble-21', '此账户里还没有币'],
])('while harbor-7 is the current account, %s gets "%s"', (account, text) => {
  AccountActions.setCurrentAccount('harbor-7')
  const drawing = drawText(
    <MemoryRouter>
      <NoCoins account={account} />
    </MemoryRouter>,
  )
  expect(drawing.text()).toBe(text)
  drawing.remove()
})

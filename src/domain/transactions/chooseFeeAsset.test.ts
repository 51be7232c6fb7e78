import { FetchChain } from '@chainlib/chain/cache/FetchChain'
import type { ChainAccount } from '@chainlib/chain/objects'
import { assetWithRate, globalsWithFees } from '@testing/feeObjects'
import { describe, expect, test, vi } from 'vitest'
import { chooseFeeAsset } from './chooseFeeAsset'

vi.mock('@chainlib/chain/cache/FetchChain', () => ({ FetchChain: vi.fn() }))

describe('the fee asset', () => {
  const objects: Readonly<Record<string, unknown>> = {
    '2.0.0': globalsWithFees(),
    '1.3.0': assetWithRate('1.3.0', 1, 1),
    '1.3.1': assetWithRate('1.3.1', 1, 1),
    '1.3.2': assetWithRate('1.3.2', 1, 1),
    '2.3.1': { fee_pool: '20000' },
    '2.3.2': { fee_pool: 19_999 },
    '2.5.10': { id: '2.5.10', balance: '20000' },
    '2.5.11': { id: '2.5.11', balance: 19_999 },
  }
  test.each([
    ['the preferred one where it can pay', { '1.3.0': '2.5.10', '1.3.1': '2.5.10' }, '1.3.1', '1.3.1'],
    ['the first that can, where the balance is short', { '1.3.1': '2.5.11', '1.3.0': '2.5.10' }, '1.3.1', '1.3.0'],
    ['another, where its pool is short', { '1.3.2': '2.5.10', '1.3.0': '2.5.10' }, '1.3.2', '1.3.0'],
    ['the preferred one, where nothing can pay', { '1.3.0': '2.5.11' }, '1.3.1', '1.3.1'],
  ])('is %s', async (_case, balances, preferred, chosen) => {
    vi.mocked(FetchChain).mockImplementation(async (_getter: string, id: unknown) => objects[String(id)] as never)
    expect(await chooseFeeAsset({ balances } as unknown as ChainAccount, 'transfer', preferred)).toBe(chosen)
  })

  test('is another where the payment itself takes the balance', async () => {
    vi.mocked(FetchChain).mockImplementation(async (_getter: string, id: unknown) => objects[String(id)] as never)
    const account = { balances: { '1.3.0': '2.5.10', '1.3.1': '2.5.10' } } as unknown as ChainAccount
    const spent = { amount: 1n, asset_id: '1.3.1' }
    expect(await chooseFeeAsset(account, 'transfer', '1.3.1', spent)).toBe('1.3.0')
  })

  test('is the preferred one while the node does not answer', async () => {
    const log = vi.spyOn(console, 'warn').mockImplementation(() => {})
    vi.mocked(FetchChain).mockRejectedValue(new Error('timed out'))
    expect(await chooseFeeAsset({ balances: {} } as ChainAccount, 'transfer', '1.3.1')).toBe('1.3.1')
    log.mockRestore()
  })
})

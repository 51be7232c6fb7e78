import { ChainStore } from '@chainlib/chain/cache/ChainStore'
import { assetWithRate } from '@testing/feeObjects'
import { beforeEach, describe, expect, test, vi } from 'vitest'
import { chooseFees, type DueFee } from './chooseFees'

const [core, zdv, usdt, empty, norate, ticket] = ['1.3.0', '1.3.1', '1.3.2', '1.3.3', '1.3.4', '1.3.5'] as const
/** Their smallest units are worth many fees. */
const [medal, statue] = ['1.3.6', '1.3.7'] as const
/** In core units. */
const pools = {
  [core]: 0,
  [zdv]: 50,
  [usdt]: 1_000,
  [empty]: 9,
  [norate]: 1_000,
  [ticket]: 400,
  [medal]: 9_999,
  [statue]: 9_999,
}
/** Units of an asset, and what they are worth in core units. Default: as many. */
const rates: Readonly<Record<string, readonly [number, number]>> = {
  [norate]: [0, 0],
  [ticket]: [1, 480],
  [medal]: [1, 480],
  [statue]: [1, 4_800],
}

/** Puts an account with these balances into the chain cache. */
function hold(balances: Readonly<Record<string, number>>): void {
  const objects = new Map<string, unknown>()
  for (const [id, fee_pool] of Object.entries(pools)) {
    const asset = assetWithRate(id, ...(rates[id] ?? [1, 1]))
    objects.set(id, asset).set(asset.dynamic_asset_data_id, { fee_pool })
  }
  const ids = Object.entries(balances).map(([asset_type, balance], index) => {
    const id = `2.5.${index}`
    objects.set(id, { id, asset_type, balance })
    return [asset_type, id]
  })
  objects.set('1.2.7', { balances: Object.fromEntries(ids) })
  for (const getter of ['getObject', 'getAsset', 'getAccount'] as const) {
    vi.spyOn(ChainStore, getter).mockImplementation((id: unknown) => objects.get(String(id)) as never)
  }
}

const fee = (wish: string, change: Partial<DueFee> = {}): DueFee => ({ payer: '1.2.7', wish, coreFee: 10, ...change })
const spending = (asset_id: string, amount: number) => ({ spent: [{ asset_id, amount: BigInt(amount) }] })
const assets = (due: readonly DueFee[]) => chooseFees(due)?.map(({ asset_id }) => asset_id)

beforeEach(() => vi.restoreAllMocks())

describe('a fee is paid', () => {
  test.each<[string, Record<string, number>, readonly DueFee[], readonly string[]]>([
    ['in the wish', { [core]: 10, [zdv]: 10 }, [fee(zdv)], [zdv]],
    ["in the chain's own asset, if the wish is short", { [usdt]: 99, [zdv]: 9, [core]: 10 }, [fee(zdv)], [core]],
    ["or the wish's fee pool is", { [empty]: 99, [core]: 10 }, [fee(empty)], [core]],
    ["or the pool cannot exchange the fee's smallest unit", { [ticket]: 9, [core]: 10 }, [fee(ticket)], [core]],
    ['or the wish has no rate', { [norate]: 99, [core]: 10 }, [fee(norate)], [core]],
    ['else in the first balance that covers it', { [norate]: 99, [empty]: 99, [usdt]: 10 }, [fee(zdv)], [usdt]],
    ['but not in one whose smallest unit is worth many fees', { [statue]: 9, [usdt]: 10 }, [fee(zdv)], [usdt]],
    ['unless there is no other: then in the cheapest', { [statue]: 9, [medal]: 9 }, [fee(zdv)], [medal]],
    ['besides what the operation spends', { [core]: 10, [zdv]: 15 }, [fee(zdv, spending(zdv, 6))], [core]],
    ['in the asset spent, if the rest covers it', { [usdt]: 15 }, [fee(zdv, spending(usdt, 5))], [usdt]],
    [
      'besides what later operations spend',
      { [core]: 10, [zdv]: 15 },
      [fee(zdv), fee(zdv, { coreFee: 0, ...spending(zdv, 6) })],
      [core, core],
    ],
    ['besides the other fees', { [core]: 99, [zdv]: 25 }, [fee(zdv), fee(zdv), fee(zdv)], [zdv, zdv, core]],
    [
      'from a pool that covers the other fees too',
      { [core]: 99, [zdv]: 999 },
      [fee(zdv, { coreFee: 30 }), fee(zdv, { coreFee: 30 }), fee(zdv)],
      [zdv, core, zdv],
    ],
    [
      'though the operation sells what it has borrowed',
      { [usdt]: 10 },
      [fee(usdt, { spent: [...spending(usdt, -80).spent, ...spending(usdt, 80).spent] })],
      [usdt],
    ],
    ['but not from what it will borrow', { [usdt]: 9, [core]: 10 }, [fee(usdt, spending(usdt, -80))], [core]],
    ["in the chain's own asset, if it is nothing", { [zdv]: 99 }, [fee(zdv, { coreFee: 0 })], [core]],
  ])('%s', (_, balances, due, chosen) => {
    hold(balances)
    expect(assets(due)).toEqual(chosen)
    expect(chooseFees(due)?.every(({ isCovered }) => isCovered)).toBe(true)
  })

  test.each([
    ['in the asset that would cover it alone', { [usdt]: 15 }, usdt],
    ['else in the wish', { [usdt]: 9 }, zdv],
  ])('if no balance covers it, %s', (_, balances, asset_id) => {
    hold(balances)
    expect(chooseFees([fee(zdv, spending(usdt, 6))])).toMatchObject([{ asset_id, amount: 10n, isCovered: false }])
  })
})

test("without a balance and a fee pool for the wish, a fee is in the chain's own asset", () => {
  hold({})
  expect(chooseFees([fee(empty)])).toMatchObject([{ asset_id: core, isCovered: false }])
})

test('the amount that the node requires in the wish holds over the rate of the cache', () => {
  hold({ [zdv]: 12, [core]: 10 })
  expect(chooseFees([fee(zdv, { wishedFee: 12 })])).toMatchObject([{ asset_id: zdv, amount: 12n }])
  expect(assets([fee(zdv, { wishedFee: 13 })])).toEqual([core])
})

test('nothing is chosen before the balances are known', () => {
  hold({ [zdv]: 99 })
  vi.spyOn(ChainStore, 'getObject').mockReturnValue(undefined)
  expect(chooseFees([fee(zdv)])).toBeUndefined()
})

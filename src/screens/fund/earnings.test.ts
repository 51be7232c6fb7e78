import * as v from 'valibot'
import { expect, test } from 'vitest'
import { earnings } from './earnings'

/** The values of one record on a tab. */
function valuesOf(tab: number, record: object): readonly string[] | undefined {
  const schema = earnings[tab]?.endpoint.data
  const page = schema && v.parse(schema, { list: [record], total: 1, pageNum: 1 })
  return page?.list[0]?.map(([, value]) => value)
}

test.each([
  [
    0,
    { miningEarn: 9.5e-7, miningEarnTime: '2026-03-02', miningAsset: 'ZORB.ZTK' },
    ['0.00000095', '2026-03-02', 'ZTK'],
  ],
  [0, { miningEarn: null }, ['', '', '']],
  [1, { holdEarn: 0.5, earnAsset: 'ZORB.BTC' }, ['0.50000000', '', 'BTC']],
  [1, { holdEarn: 0, earnAsset: 'ZORB.BTC' }, ['', '', 'BTC']],
  [3, { customerName: 'pebble-3', fundName: 'ZTK-30', commEarn: 0 }, []],
  [3, { customerName: 'pebble-3', fundName: 'ZTK-30', commEarn: '1.6' }, ['ZTK-30', '1.6', 'pebble-3', '', '', '', '']],
])('on tab %i, %j shows %j', (tab, record, values) => expect(valuesOf(tab, record)).toEqual(values))

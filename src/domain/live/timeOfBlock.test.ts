import type { DynamicGlobalProperties, GlobalProperties } from '@chainlib/chain/objects'
import { expect, test } from 'vitest'
import { blockTimeText, calc_block_time } from './timeOfBlock'

const globals = { parameters: { block_interval: 3 } } as GlobalProperties
const dynamic = { time: '2019-01-01T00:00:00', head_block_number: 1000 } as DynamicGlobalProperties

test('counts back from the head block, whose time is UTC', () => {
  expect(calc_block_time(1000, globals, dynamic)).toEqual(new Date('2019-01-01T00:00:00Z'))
  expect(calc_block_time(980, globals, dynamic)).toEqual(new Date('2018-12-31T23:59:00Z'))
  expect(calc_block_time(980, undefined, dynamic)).toBeUndefined()
})

test('a time has two digits everywhere, and no year', () => {
  expect(blockTimeText(new Date(2024, 2, 7, 9, 5, 2))).toBe('03/07\u00a0\u00a0\u00a009:05:02')
  expect(blockTimeText(new Date(2023, 11, 31, 0, 0, 0))).toBe('12/31\u00a0\u00a0\u00a000:00:00')
})

import type { DynamicGlobalProperties, GlobalProperties } from '@chainlib/chain/objects'
import { expect, test } from 'vitest'
import { calc_block_time } from './calc_block_time'

const globals = { parameters: { block_interval: 3 } } as GlobalProperties
const dynamic = { time: '2019-01-01T00:00:00', head_block_number: 1000 } as DynamicGlobalProperties

test('counts back from the head block, whose time is UTC', () => {
  expect(calc_block_time(1000, globals, dynamic)).toEqual(new Date('2019-01-01T00:00:00Z'))
  expect(calc_block_time(980, globals, dynamic)).toEqual(new Date('2018-12-31T23:59:00Z'))
  expect(calc_block_time(980, undefined, dynamic)).toBeUndefined()
})

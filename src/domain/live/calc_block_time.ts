import { timeStringToDate } from '@chainlib/chain/chainClock'
import type { Answer, DynamicGlobalProperties, GlobalProperties } from '@chainlib/chain/objects'

/**
 * Returns when a block was made, counted back from the newest one. An estimate: a witness may have missed its turn in
 * between.
 */
export function calc_block_time(
  block: number,
  globals: Answer<GlobalProperties>,
  dynamic: Answer<DynamicGlobalProperties>,
): Date | undefined {
  if (!globals || !dynamic) return undefined
  const age = (dynamic.head_block_number - block) * globals.parameters.block_interval * 1000
  return new Date(timeStringToDate(dynamic.time).getTime() - age)
}

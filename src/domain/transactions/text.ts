import type { PlainKey } from '@core/i18n/keys'
import { flash } from '@core/i18n/texts/flash'
import { trade } from '@core/i18n/texts/trade'
import { textsOf } from '@core/i18n/textsOf'

export const { text, useText } = textsOf(trade, flash)

/** What stands before a value of an operation. */
export type Label = PlainKey<[typeof trade, typeof flash]>

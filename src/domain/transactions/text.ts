import type { PlainKey } from '@core/i18n/keys'
import { flash } from '@core/i18n/texts/flash'
import { trade } from '@core/i18n/texts/trade'
import { textsOf } from '@core/i18n/textsOf'

export const { text, useText } = textsOf(trade, flash)

/** Text key of the label of a value. */
export type Label = PlainKey<[typeof trade, typeof flash]>

import type { PlainKey } from '@core/i18n/keys'
import { account } from '@core/i18n/texts/account'
import { card } from '@core/i18n/texts/card'
import { flash } from '@core/i18n/texts/flash'
import { fund } from '@core/i18n/texts/fund'
import { textsOf } from '@core/i18n/textsOf'

export const { text, markup, useText } = textsOf(card, account, fund, flash)

export type Label = PlainKey<[typeof card, typeof account]>

import type { PlainKey } from '@core/i18n/keys'
import { account } from '@core/i18n/texts/account'
import { fund } from '@core/i18n/texts/fund'
import { textsOf } from '@core/i18n/textsOf'

export const { text, useText } = textsOf(fund, account)

export type Label = PlainKey<[typeof fund, typeof account]>

import { account } from '@core/i18n/texts/account'
import { flash } from '@core/i18n/texts/flash'
import { fund } from '@core/i18n/texts/fund'
import { textsOf } from '@core/i18n/textsOf'

export const { text, markup, useText } = textsOf(flash, fund, account)

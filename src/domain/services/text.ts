import { account } from '@core/i18n/texts/account'
import { trade } from '@core/i18n/texts/trade'
import { textsOf } from '@core/i18n/textsOf'

export const { text, useText } = textsOf(account, trade)

import { fund } from '@core/i18n/texts/fund'
import { gateway } from '@core/i18n/texts/gateway'
import { trade } from '@core/i18n/texts/trade'
import { textsOf } from '@core/i18n/textsOf'

export const { text, markup, useText } = textsOf(fund, gateway, trade)

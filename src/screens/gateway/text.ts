import { fund } from '@core/i18n/texts/fund'
import { gateway } from '@core/i18n/texts/gateway'
import { textsOf } from '@core/i18n/textsOf'

export const { text, markup, useText } = textsOf(fund, gateway)

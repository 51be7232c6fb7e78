import { trade } from '@core/i18n/texts/trade'
import { textsOf } from '@core/i18n/textsOf'

export const { useText } = textsOf(trade)

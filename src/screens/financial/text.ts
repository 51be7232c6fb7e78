import { gateway } from '@core/i18n/texts/gateway'
import { textsOf } from '@core/i18n/textsOf'

export const { useText } = textsOf(gateway)

import { c2c } from '@core/i18n/texts/c2c'
import { textsOf } from '@core/i18n/textsOf'

export const { useText } = textsOf(c2c)

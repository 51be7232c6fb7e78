import { about } from '@core/i18n/texts/about'
import { textsOf } from '@core/i18n/textsOf'

export const { markup, useText } = textsOf(about)

import { home } from '@core/i18n/texts/home'
import { textsOf } from '@core/i18n/textsOf'

export const { markup, useText } = textsOf(home)

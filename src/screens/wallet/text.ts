import { keys } from '@core/i18n/texts/keys'
import { textsOf } from '@core/i18n/textsOf'

export const { text, useText } = textsOf(keys)

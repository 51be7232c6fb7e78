import { account } from '@core/i18n/texts/account'
import { textsOf } from '@core/i18n/textsOf'

export const { useText } = textsOf(account)

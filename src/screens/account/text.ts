import { account } from '@core/i18n/texts/account'
import { home } from '@core/i18n/texts/home'
import { textsOf } from '@core/i18n/textsOf'

export const { useText } = textsOf(account, home)

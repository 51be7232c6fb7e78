import { account } from '@core/i18n/texts/account'
import { flash } from '@core/i18n/texts/flash'
import { game } from '@core/i18n/texts/game'
import { textsOf } from '@core/i18n/textsOf'

export const { markup, useText } = textsOf(game, flash, account)

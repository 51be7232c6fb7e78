import { account } from './account'
import { app } from './app'
import { card } from './card'
import { flash } from './flash'
import { fund } from './fund'
import { game } from './game'
import { gateway } from './gateway'
import { home } from './home'
import { trade } from './trade'
import { wallet } from './wallet'

export const texts = {
  ...account,
  ...app,
  ...card,
  ...flash,
  ...fund,
  ...game,
  ...gateway,
  ...home,
  ...trade,
  ...wallet,
}

import { app } from './app'
import { titles } from './titles'
import { wallet } from './wallet'

export const common = { ...app, ...titles, ...wallet }

import { type Texts, textTable } from '../textTable'
import { trade as chinese } from './zh/trade'

export const trade = textTable(chinese, import.meta.glob<Texts>(['./*/trade.ts', '!./zh/*'], { import: 'trade' }))

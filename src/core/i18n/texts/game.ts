import { type Texts, textTable } from '../textTable'
import { game as chinese } from './zh/game'

export const game = textTable(chinese, import.meta.glob<Texts>(['./*/game.ts', '!./zh/*'], { import: 'game' }))

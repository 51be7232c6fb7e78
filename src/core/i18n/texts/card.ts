import { type Texts, textTable } from '../textTable'
import { card as chinese } from './zh/card'

export const card = textTable(chinese, import.meta.glob<Texts>(['./*/card.ts', '!./zh/*'], { import: 'card' }))

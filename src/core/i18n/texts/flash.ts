import { type Texts, textTable } from '../textTable'
import { flash as chinese } from './zh/flash'

export const flash = textTable(chinese, import.meta.glob<Texts>(['./*/flash.ts', '!./zh/*'], { import: 'flash' }))

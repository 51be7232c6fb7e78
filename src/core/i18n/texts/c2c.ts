import { type Texts, textTable } from '../textTable'
import { c2c as chinese } from './zh/c2c'

export const c2c = textTable(chinese, import.meta.glob<Texts>(['./*/c2c.ts', '!./zh/*'], { import: 'c2c' }))

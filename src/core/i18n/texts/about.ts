import { type Texts, textTable } from '../textTable'
import { about as chinese } from './zh/about'

export const about = textTable(chinese, import.meta.glob<Texts>(['./*/about.ts', '!./zh/*'], { import: 'about' }))

import { type Texts, textTable } from '../textTable'
import { home as chinese } from './zh/home'

export const home = textTable(chinese, import.meta.glob<Texts>(['./*/home.ts', '!./zh/*'], { import: 'home' }))

import { type Texts, textTable } from '../textTable'
import { keys as chinese } from './zh/keys'

export const keys = textTable(chinese, import.meta.glob<Texts>(['./*/keys.ts', '!./zh/*'], { import: 'keys' }))

import { type Texts, textTable } from '../textTable'
import { common as chinese } from './zh/common'

export const common = textTable(chinese, import.meta.glob<Texts>(['./*/common.ts', '!./zh/*'], { import: 'common' }))

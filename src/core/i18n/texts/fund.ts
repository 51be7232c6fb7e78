import { type Texts, textTable } from '../textTable'
import { fund as chinese } from './zh/fund'

export const fund = textTable(chinese, import.meta.glob<Texts>(['./*/fund.ts', '!./zh/*'], { import: 'fund' }))

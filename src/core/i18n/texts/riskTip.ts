import { type Texts, textTable } from '../textTable'
import { riskTip as chinese } from './zh/riskTip'

export const riskTip = textTable(chinese, import.meta.glob<Texts>(['./*/riskTip.ts', '!./zh/*'], { import: 'riskTip' }))

import { type Texts, textTable } from '../textTable'
import { gateway as chinese } from './zh/gateway'

export const gateway = textTable(chinese, import.meta.glob<Texts>(['./*/gateway.ts', '!./zh/*'], { import: 'gateway' }))

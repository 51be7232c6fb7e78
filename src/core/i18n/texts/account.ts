import { type Texts, textTable } from '../textTable'
import { account as chinese } from './zh/account'

export const account = textTable(chinese, import.meta.glob<Texts>(['./*/account.ts', '!./zh/*'], { import: 'account' }))

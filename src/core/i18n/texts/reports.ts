import { type Texts, textTable } from '../textTable'
import { reports as chinese } from './zh/reports'

export const reports = textTable(chinese, import.meta.glob<Texts>(['./*/reports.ts', '!./zh/*'], { import: 'reports' }))

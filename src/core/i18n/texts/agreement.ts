import { type Texts, textTable } from '../textTable'
import { agreement as chinese } from './zh/agreement'

export const agreement = textTable(
  chinese,
  import.meta.glob<Texts>(['./*/agreement.ts', '!./zh/*'], { import: 'agreement' }),
)

import { type Texts, textTable } from '../textTable'
import { gameRules as chinese } from './zh/gameRules'

export const gameRules = textTable(
  chinese,
  import.meta.glob<Texts>(['./*/gameRules.ts', '!./zh/*'], { import: 'gameRules' }),
)

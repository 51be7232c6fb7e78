import type { PlainKey } from '@core/i18n/keys'
import { isCleanInput } from '@core/isCleanInput'

export type TextKind = 'number' | 'specialSymbol' | 'english'

/** The allowed texts of each kind, and the error for all others. */
const kinds: Readonly<Record<TextKind, readonly [RegExp, PlainKey]>> = {
  number: [/^[0-9]*$/, 'app.digits_only'],
  specialSymbol: [/^[^ !#$&'()*,./:;<=>?@[\]^`{|}~—‘“”…、。《》【】！（），：；？￥]*$/, 'webapp.publicTips.tip04'],
  english: [/^[A-Za-z]*$/, 'webapp.publicTips.tip03'],
}

/** Returns the error of a text with characters of another kind. An empty text has none. */
export function kindError(text: string, kind: TextKind | undefined): PlainKey | undefined {
  if (!kind) return undefined
  const [pattern, error] = kinds[kind]
  return pattern.test(text) ? undefined : error
}

/** Returns the error of a required text in any form: empty, markup, characters of another kind. */
export function textError(text: string, kind?: TextKind): PlainKey | undefined {
  if (text === '') return 'webapp.publicTips.tip05'
  return isCleanInput(text) ? kindError(text, kind) : 'webapp.publicTips.tip01'
}

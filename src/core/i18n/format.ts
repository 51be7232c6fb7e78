import { IntlStore } from './IntlStore'
import { locales } from './locales'

/** The platform keeps every digit of a decimal text; its types do not say so yet. */
interface DecimalFormat {
  format(value: number | bigint | string): string
}

const numberFormats = new Map<string, DecimalFormat>()
const dateFormats = new Map<string, Intl.DateTimeFormat>()

function kept<Format>(formats: Map<string, Format>, form: string, make: () => Format): Format {
  const known = formats.get(form)
  if (known) return known
  const made = make()
  formats.set(form, made)
  return made
}

/** Digits read 1,234.5 in every language. Exact halves round away from zero. */
export function numberText(value: number | string, minimum: number, maximum: number): string {
  return kept(
    numberFormats,
    `${minimum} ${maximum}`,
    () => new Intl.NumberFormat('en-US', { minimumFractionDigits: minimum, maximumFractionDigits: maximum }),
  ).format(value)
}

const DATE_FORMS = {
  full: { year: 'numeric', month: 'long', day: 'numeric', hour: 'numeric', minute: 'numeric', second: 'numeric' },
  record: {
    year: 'numeric',
    month: 'short',
    day: 'numeric',
    hour: '2-digit',
    minute: '2-digit',
    second: '2-digit',
    hourCycle: 'h23',
  },
  day: { year: 'numeric', month: 'short', day: 'numeric' },
  clock: { hour: '2-digit', minute: '2-digit', hourCycle: 'h23' },
} as const satisfies Record<string, Intl.DateTimeFormatOptions>

/** In the current language and the phone's time zone. */
export function dateText(time: Date, form: keyof typeof DATE_FORMS): string {
  const { tag } = locales[IntlStore.getState().currentLocale]
  return kept(dateFormats, `${tag} ${form}`, () => new Intl.DateTimeFormat(tag, DATE_FORMS[form])).format(time)
}

const listFormats = new Map<string, Intl.ListFormat>()

/** Returns the items with the words between them, as in "A, B and C". */
export function listParts<Item>(items: readonly Item[]): readonly (Item | string)[] {
  const { tag } = locales[IntlStore.getState().currentLocale]
  const format = kept(listFormats, tag, () => new Intl.ListFormat(tag))
  return format
    .formatToParts(items.map((_, index) => String(index)))
    .flatMap<Item | string>(({ type, value }) => (type === 'element' ? items.slice(+value, +value + 1) : value))
}

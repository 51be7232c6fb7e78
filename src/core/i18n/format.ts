import { IntlStore } from './IntlStore'
import { locales } from './locales'

const dateFormats = new Map<string, Intl.DateTimeFormat>()

function kept<Format>(formats: Map<string, Format>, form: string, make: () => Format): Format {
  const known = formats.get(form)
  if (known) return known
  const made = make()
  formats.set(form, made)
  return made
}

const DECIMAL = /^(-?)(\d*)\.?(\d*)(?:e([+-]?\d+))?$/i

/**
 * Digits read 1,234.5 in every language. Exact halves round away from zero. `Intl.NumberFormat` returns the same, but its
 * first use is slow, and each start shows amounts.
 */
export function numberText(value: number | string, minimum: number, maximum: number): string {
  const parts = DECIMAL.exec(String(value))
  if (!parts) return String(Number(value))
  const [, sign = '', whole = '', fraction = '', exponent = 0] = parts
  const digits = whole + fraction
  /** How many of the digits stand before the end of the shown decimals. */
  const count = whole.length + Number(exponent) + maximum
  const shown = BigInt(digits.slice(0, Math.max(count, 0)).padEnd(count, '0'))
  const rounded = String(Number(digits[count]) >= 5 ? shown + 1n : shown).padStart(maximum + 1, '0')
  const point = rounded.length - maximum
  let end = rounded.length
  while (end > point + minimum && rounded[end - 1] === '0') end -= 1
  const thousands = rounded.slice(0, point).replace(/\B(?=(\d{3})+$)/g, ',')
  return sign + thousands + (end > point ? `.${rounded.slice(point, end)}` : '')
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

/**
 * Shifts a time by its offset in the phone's time zone: its UTC fields are then the local ones. A kept `Intl.DateTimeFormat` would
 * stay in the zone where it was made, and the phone may travel.
 */
export function localTime(ms: number): number {
  return ms - new Date(ms).getTimezoneOffset() * 60_000
}

/** In the current language and the phone's time zone. */
export function dateText(time: Date, form: keyof typeof DATE_FORMS): string {
  const { tag } = locales[IntlStore.getState().currentLocale]
  const make = () => new Intl.DateTimeFormat(tag, { ...DATE_FORMS[form], timeZone: 'UTC' })
  return kept(dateFormats, `${tag} ${form}`, make).format(localTime(time.getTime()))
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

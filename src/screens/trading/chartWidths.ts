import { IntlStore } from '@core/i18n/IntlStore'
import { locales } from '@core/i18n/locales'

const MINUTE = 60
const HOUR = 3_600
const DAY = 86_400
const WEEK = 604_800

/** The widths that a unit names: its multiples, up to the limit. */
const units = [
  { unit: 'week', seconds: WEEK, limit: Number.POSITIVE_INFINITY },
  { unit: 'day', seconds: DAY, limit: WEEK },
  { unit: 'hour', seconds: HOUR, limit: DAY },
  { unit: 'minute', seconds: MINUTE, limit: DAY },
  { unit: 'second', seconds: 1, limit: MINUTE },
] as const

/** Returns the widths that have a name, such as "5m". `buckets`: widths of bars, in seconds. */
export function getResolutionsFromBuckets(buckets: readonly number[]): readonly { seconds: number; label: string }[] {
  return buckets.flatMap(bucket => {
    const named = units.find(({ seconds, limit }) => bucket >= seconds && bucket < limit && bucket % seconds === 0)
    if (!named) return []
    return [{ seconds: bucket, label: unitText(bucket / named.seconds, named.unit) }]
  })
}

/** Returns a length of time such as "5m" or "1个月". */
export function unitText(count: number, unit: 'month' | (typeof units)[number]['unit']): string {
  const { tag } = locales[IntlStore.getState().currentLocale]
  return new Intl.NumberFormat(tag, { style: 'unit', unit, unitDisplay: 'narrow' }).format(count)
}

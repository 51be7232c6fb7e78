const MINUTE = 60_000
const DAY = 1440 * MINUTE
/** 1970 began on a Thursday. */
const FIRST_MONDAY = 4 * DAY

/** Distances between two ticks. `count` numbers the periods of this length, in local time. */
const steps: readonly { length: number; count(local: number): number }[] = [
  ...[1, 5, 15, 30, 60, 120, 240, 360, 720, 1440, 2 * 1440, 7 * 1440, 14 * 1440].map(minutes => ({
    length: minutes * MINUTE,
    count: (local: number) => Math.floor((local - FIRST_MONDAY) / (minutes * MINUTE)),
  })),
  ...[1, 3, 6, 12].map(months => ({
    length: months * 28 * DAY,
    count: (local: number) => {
      const date = new Date(local)
      return Math.floor((date.getUTCFullYear() * 12 + date.getUTCMonth()) / months)
    },
  })),
]

const FORMS = {
  month: { year: 'numeric', month: 'numeric' },
  day: { month: 'numeric', day: 'numeric' },
  time: { hour: '2-digit', minute: '2-digit', hourCycle: 'h23' },
} as const satisfies Record<string, Intl.DateTimeFormatOptions>

/** Creating one takes longer than all its texts. */
const formats = new Map<string, Intl.DateTimeFormat>()

function tickText(local: number, form: keyof typeof FORMS, language: string): string {
  const key = `${form} ${language}`
  const format = formats.get(key) ?? new Intl.DateTimeFormat(language, { ...FORMS[form], timeZone: 'UTC' })
  formats.set(key, format)
  return format.format(local)
}

/**
 * Returns the ticks below a row of bars: the first bar of each hour, day, month … in local time, with its text.
 * `apart`: the usual minimum distance between two ticks, in bars. `language`: a tag such as "en-US".
 */
export function timeTicks(
  localTimes: readonly number[],
  apart: number,
  language: string,
): readonly { index: number; text: string }[] {
  // Periods without a trade may have no bar, so that the time from one bar to the next differs.
  const average = ((localTimes.at(-1) ?? 0) - (localTimes[0] ?? 0)) / (localTimes.length - 1)
  const step = steps.find(({ length }) => length >= apart * average) ?? steps.at(-1)
  if (!step) return []
  const ticks: { index: number; local: number; form: keyof typeof FORMS }[] = []
  for (const [index, local] of localTimes.entries()) {
    const previous = localTimes[index - 1]
    if (previous === undefined || step.count(local) === step.count(previous)) continue
    const isNewDay = Math.floor(local / DAY) !== Math.floor(previous / DAY)
    const form = step.length >= 28 * DAY ? 'month' : isNewDay ? 'day' : 'time'
    const last = ticks.at(-1)
    if (last && index - last.index < 0.75 * apart) {
      // Their texts would touch. A day replaces the hour before it.
      if (last.form !== 'time' || form === 'time') continue
      ticks.pop()
    }
    ticks.push({ index, local, form })
  }
  return ticks.map(({ index, local, form }) => ({ index, text: tickText(local, form, language) }))
}

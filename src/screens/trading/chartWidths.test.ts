import { IntlActions } from '@core/i18n/IntlActions'
import { expect, test } from 'vitest'
import { getResolutionsFromBuckets } from './chartWidths'

const MINUTE = 60
const HOUR = 60 * MINUTE
const DAY = 24 * HOUR

const labels = (buckets: readonly number[]) => getResolutionsFromBuckets(buckets).map(({ label }) => label)

test('widths are named by their largest whole unit', async () => {
  await IntlActions.switchLocale('en')
  const buckets = [15, MINUTE, 5 * MINUTE, HOUR, 1.5 * HOUR, 4 * HOUR, DAY, 2 * DAY, 7 * DAY, 14 * DAY]
  expect(labels(buckets)).toEqual(['15s', '1m', '5m', '1h', '90m', '4h', '1d', '2d', '1w', '2w'])
  expect(getResolutionsFromBuckets([300])).toEqual([{ seconds: 300, label: '5m' }])
  await IntlActions.switchLocale('vn')
  expect(labels([HOUR])).toEqual(['1 giờ'])
})

test('widths that are no whole unit are left out', () => {
  expect(getResolutionsFromBuckets([90, 1.5 * DAY, 10 * DAY, 0])).toEqual([])
})

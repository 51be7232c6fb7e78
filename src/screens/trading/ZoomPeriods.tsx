import { useStore } from '@core/useStore'
import { SettingsActions } from '@domain/settings/SettingsActions'
import { SettingsStore } from '@domain/settings/SettingsStore'
import { unitText } from './chartWidths'
import { useText } from './text'
import styles from './ZoomPeriods.module.css'

const HOUR = 3_600
const DAY = 24 * HOUR

const periods = [
  { seconds: 6 * HOUR, count: 6, unit: 'hour' },
  { seconds: 2 * DAY, count: 2, unit: 'day' },
  { seconds: 4 * DAY, count: 4, unit: 'day' },
  { seconds: 7 * DAY, count: 1, unit: 'week' },
  { seconds: 14 * DAY, count: 2, unit: 'week' },
  { seconds: 30 * DAY, count: 1, unit: 'month' },
  { seconds: 90 * DAY, count: 3, unit: 'month' },
] as const

/** Visible seconds up to now. Undefined until the user has chosen. */
type Zoom = number | 'all' | undefined

/** The stored period, and a function that stores another one. */
export function useZoom(): [Zoom, (zoom: Zoom) => void] {
  const stored = useStore(SettingsStore, state => state.viewSettings['currentPeriod'])
  const zoom = stored === 'all' ? stored : periods.find(({ seconds }) => seconds === stored)?.seconds
  return [zoom, currentPeriod => SettingsActions.changeViewSetting({ currentPeriod })]
}

/** Buttons that set how much of the past the chart shows. */
export function ZoomPeriods({ zoom, onZoom }: { zoom: Zoom; onZoom(zoom: Zoom): void }) {
  const text = useText()
  const options = [
    ...periods.map(({ seconds, count, unit }) => ({ value: seconds, label: unitText(count, unit) })),
    { value: 'all' as const, label: text('exchange.zoom_all') },
  ]
  return (
    <fieldset className={styles['periods']} aria-label={text('exchange.zoom')}>
      {options.map(({ value, label }) => (
        <button key={value} type="button" aria-pressed={value === zoom} onClick={() => onZoom(value)}>
          {label}
        </button>
      ))}
    </fieldset>
  )
}

import { useStore } from '@core/useStore'
import { SettingsActions } from '@domain/settings/SettingsActions'
import { SettingsStore } from '@domain/settings/SettingsStore'
import { Button } from '@ui/Button'
import type { DrawingTool } from '@ui/chart/drawings'
import { Dialog } from '@ui/dialogs/Dialog'
import { Checkbox } from '@ui/fields/Checkbox'
import { openMessage } from '@ui/messages/openMessage'
import { useState } from 'react'
import styles from './ChartSheet.module.css'
import { type ChartSettings, chartSettings } from './chartSettings'
import { useText } from './text'

interface ChartSheetProps {
  open: boolean
  onClose(): void
  onTool(tool: DrawingTool): void
}

const rows = [
  { name: 'sma', label: 'exchange.sma', bars: 'sma' },
  { name: 'ema1', label: 'exchange.ema', bars: 'ema1' },
  { name: 'ema2', label: 'exchange.ema', bars: 'ema2' },
  { name: 'bb', label: 'exchange.bb' },
  { name: 'smaVolume', label: 'exchange.sma_volume', bars: 'smaVolume' },
  { name: 'macd', label: 'exchange.macd' },
] as const

/** The indicators with their numbers of bars, and the tools to draw with. Each change applies at once. */
export function ChartSheet({ open, onClose, onTool }: ChartSheetProps) {
  const text = useText()
  const settings = chartSettings(useStore(SettingsStore, state => state.viewSettings))
  const { indicators, indicatorSettings } = settings
  const change = (change: Partial<ChartSettings>) => SettingsActions.changeViewSetting(change)
  const draw = (tool: DrawingTool) => {
    onTool(tool)
    onClose()
    openMessage(text('exchange.drawing_hint'), 3000)
  }
  return (
    <Dialog open={open} title={text('exchange.indicators')} onClose={onClose} outsideClose>
      <ul className={styles['rows']}>
        {rows.map(({ name, label, ...row }) => (
          <li key={name}>
            <Checkbox
              checked={indicators[name]}
              onChange={event => change({ indicators: { ...indicators, [name]: event.target.checked } })}
            >
              {text(label)}
            </Checkbox>
            {'bars' in row && (
              <BarCount
                label={text('exchange.bar_count', { name: text(label) })}
                count={indicatorSettings[row.bars]}
                onCount={count => change({ indicatorSettings: { ...indicatorSettings, [row.bars]: count } })}
              />
            )}
          </li>
        ))}
      </ul>
      <section className={styles['drawing']}>
        <h2 className="heading">{text('exchange.drawing')}</h2>
        <div className="actions even">
          <Button onClick={() => draw('trendline')}>{text('exchange.trendline')}</Button>
          <Button onClick={() => draw('fib')}>{text('exchange.fib')}</Button>
        </div>
      </section>
    </Dialog>
  )
}

/** A text that is no whole number counts as 1. */
function BarCount({ label, count, onCount }: { label: string; count: number; onCount(count: number): void }) {
  const [typed, setTyped] = useState(String(count))
  return (
    <input
      inputMode="numeric"
      maxLength={3}
      aria-label={label}
      value={typed}
      onChange={event => {
        setTyped(event.target.value)
        onCount(/^\d+$/.test(event.target.value) ? Math.max(1, Number(event.target.value)) : 1)
      }}
      onBlur={() => setTyped(String(count))}
    />
  )
}

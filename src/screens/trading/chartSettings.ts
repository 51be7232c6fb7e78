import { useStore } from '@core/useStore'
import { SettingsStore } from '@domain/settings/SettingsStore'
import type { ChartIndicator } from '@ui/chart/indicators'
import { useMemo } from 'react'
import * as v from 'valibot'

const flag = (standard: boolean) => v.fallback(v.boolean(), standard)
const bars = (standard: number) => v.fallback(v.pipe(v.number(), v.integer(), v.minValue(1)), standard)

const flags = v.object({
  sma: flag(true),
  ema1: flag(false),
  ema2: flag(false),
  smaVolume: flag(true),
  macd: flag(false),
  bb: flag(false),
})
const periods = v.object({ sma: bars(7), ema1: bars(20), ema2: bars(50), smaVolume: bars(30) })

export interface ChartSettings {
  /** Which indicators are on. */
  readonly indicators: v.InferOutput<typeof flags>
  /** How many bars go into one value of an average. */
  readonly indicatorSettings: v.InferOutput<typeof periods>
}

/** Reads the stored view settings. What is missing or unreadable has its default. */
export function chartSettings({ indicators, indicatorSettings }: Readonly<Record<string, unknown>>): ChartSettings {
  return {
    indicators: v.parse(v.fallback(flags, v.parse(flags, {})), indicators),
    indicatorSettings: v.parse(v.fallback(periods, v.parse(periods, {})), indicatorSettings),
  }
}

/** Returns the indicators that are on. The volume always is. */
export function chosenIndicators({ indicators, indicatorSettings: bars }: ChartSettings): readonly ChartIndicator[] {
  const offered: readonly ChartIndicator[] = [
    { name: 'sma', bars: bars.sma },
    { name: 'ema1', bars: bars.ema1 },
    { name: 'ema2', bars: bars.ema2 },
    { name: 'smaVolume', bars: bars.smaVolume },
    { name: 'bb' },
    { name: 'macd' },
  ]
  return [{ name: 'volume' }, ...offered.filter(({ name }) => name !== 'volume' && indicators[name])]
}

/** The indicators that the user has chosen. */
export function useChartIndicators(): readonly ChartIndicator[] {
  const viewSettings = useStore(SettingsStore, state => state.viewSettings)
  return useMemo(() => chosenIndicators(chartSettings(viewSettings)), [viewSettings])
}

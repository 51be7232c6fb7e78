import { expect, test } from 'vitest'
import { chartSettings, chosenIndicators } from './chartSettings'

const standard = {
  indicators: { sma: true, ema1: false, ema2: false, smaVolume: true, macd: false, bb: false },
  indicatorSettings: { sma: 7, ema1: 20, ema2: 50, smaVolume: 30 },
}

test.each([
  ['nothing', {}, standard],
  ['other records', { indicators: 'all', indicatorSettings: null }, standard],
  [
    'some values, odd ones among them',
    { indicators: { macd: true, sma: 'no', rsi: true }, indicatorSettings: { ema1: 12, ema2: 0, sma: 2.5 } },
    {
      indicators: { ...standard.indicators, macd: true },
      indicatorSettings: { ...standard.indicatorSettings, ema1: 12 },
    },
  ],
])('settings are read from %s', (_, stored, settings) => expect(chartSettings(stored)).toEqual(settings))

test('the chart gets the indicators that are on, with their numbers of bars', () => {
  const settings = chartSettings({ indicators: { smaVolume: false, bb: true }, indicatorSettings: { sma: 10 } })
  expect(chosenIndicators(settings)).toEqual([{ name: 'volume' }, { name: 'sma', bars: 10 }, { name: 'bb' }])
})

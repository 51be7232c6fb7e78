import { bollingerBand, exponentialAverage, macd, movingAverage, type Values } from './averages'
import type { ChartBar } from './feed'
import type { ChartColours } from './theme'

export interface ChartIndicator {
  readonly name: 'volume' | 'sma' | 'ema1' | 'ema2' | 'smaVolume' | 'bb' | 'macd'
  /** How many bars go into one value. */
  readonly bars?: number
}

export type Bars = readonly (Pick<ChartBar, 'close'> & Partial<Pick<ChartBar, 'volume'>>)[]

export interface Figure {
  readonly key: string
  readonly type: 'line' | 'bar' | 'area'
  readonly colour: keyof ChartColours
  /** The other edge of an area. Default: the bottom. */
  readonly to?: string
}

interface Indicator {
  /** Text before the values. */
  readonly label: string
  readonly pane: 'price' | 'volume' | 'macd'
  /** Default number of bars for one value. */
  readonly bars?: number
  readonly figures: readonly Figure[]
  /** Returns the values of each figure, by its key. */
  calculate(bars: Bars, count: number): Readonly<Record<string, Values>>
}

const line = (key: string, colour: keyof ChartColours): Figure => ({ key, type: 'line', colour })
const closes = (bars: Bars) => bars.map(({ close }) => close)
const volumes = (bars: Bars) => bars.map(({ volume = 0 }) => volume)

export const indicators: Readonly<Record<ChartIndicator['name'], Indicator>> = {
  volume: {
    label: '',
    pane: 'volume',
    figures: [{ key: 'volume', type: 'bar', colour: 'volume' }],
    calculate: bars => ({ volume: volumes(bars) }),
  },
  smaVolume: {
    label: 'MA',
    pane: 'volume',
    bars: 30,
    figures: [{ key: 'average', type: 'area', colour: 'averageFill' }, line('average', 'average')],
    calculate: (bars, count) => ({ average: movingAverage(volumes(bars), count) }),
  },
  sma: {
    label: 'MA',
    pane: 'price',
    bars: 7,
    figures: [line('average', 'average')],
    calculate: (bars, count) => ({ average: movingAverage(closes(bars), count) }),
  },
  ema1: {
    label: 'EMA',
    pane: 'price',
    bars: 20,
    figures: [line('average', 'shortAverage')],
    calculate: (bars, count) => ({ average: exponentialAverage(closes(bars), count) }),
  },
  ema2: {
    label: 'EMA',
    pane: 'price',
    bars: 50,
    figures: [line('average', 'longAverage')],
    calculate: (bars, count) => ({ average: exponentialAverage(closes(bars), count) }),
  },
  bb: {
    label: 'BOLL',
    pane: 'price',
    bars: 20,
    figures: [
      { key: 'top', type: 'area', colour: 'bandFill', to: 'bottom' },
      line('top', 'band'),
      line('middle', 'text'),
      line('bottom', 'band'),
    ],
    calculate: (bars, count) => bollingerBand(closes(bars), count),
  },
  macd: {
    label: 'MACD',
    pane: 'macd',
    figures: [{ key: 'divergence', type: 'bar', colour: 'histogram' }, line('macd', 'fall'), line('signal', 'rise')],
    calculate: bars => macd(closes(bars)),
  },
}

/** The average of the volume needs the volume's pane. */
export function shownIndicators(chosen: readonly ChartIndicator[]): readonly ChartIndicator[] {
  const hasVolume = chosen.some(({ name }) => name === 'volume')
  return chosen.filter(({ name }) => hasVolume || indicators[name].pane !== 'volume')
}

import { bollingerBand, exponentialAverage, macd, movingAverage, type Values } from './averages'
import type { ChartBar } from './feed'
import type { ChartColours } from './theme'

export interface ChartIndicator {
  readonly name: 'volume' | 'sma' | 'ema1' | 'ema2' | 'smaVolume' | 'bb' | 'macd'
  /** How many bars go into one value. */
  readonly bars?: number
}

type Bars = readonly (Pick<ChartBar, 'close'> & Partial<Pick<ChartBar, 'volume'>>)[]

interface Figure {
  readonly key: string
  readonly type: 'line' | 'bar' | 'area'
  readonly colour: keyof ChartColours
  /** The other edge of an area. Default: the bottom. */
  readonly to?: string
}

interface Indicator {
  /** What stands before its values. */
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

type Row = Readonly<Record<string, number | undefined>>

/** What the chart knows where it draws one value of a figure: the values of the bars, and where they lie. */
interface Spot {
  readonly data: { readonly prev: Row | null }
  readonly coordinate: Readonly<Record<'prev' | 'current', Row & { readonly x: number }>>
  readonly bounding: { readonly height: number }
  readonly barSpace: { readonly gapBar: number; readonly halfGapBar: number }
}

/** Returns the indicators in the form in which the chart takes them. */
export function indicatorTemplates(colours: ChartColours) {
  return Object.entries(indicators).map(([name, { label, pane, figures, calculate }]) => ({
    name,
    shortName: label,
    series: pane === 'volume' ? ('volume' as const) : ('price' as const),
    shouldFormatBigNumber: pane === 'volume',
    minValue: pane === 'volume' ? 0 : null,
    figures: figures.map(figure => ({
      key: figure.key,
      ...shapes[figure.type](figure),
      styles: () => ({
        color: colours[figure.colour],
        style: figure.type === 'line' ? ('solid' as const) : ('fill' as const),
      }),
    })),
    calc: (bars: Bars, { calcParams: [count = 0] }: { calcParams: number[] }): Row[] => {
      const values = calculate(bars, count)
      return bars.map((_, index) => Object.fromEntries(figures.map(({ key }) => [key, values[key]?.[index]])))
    },
  }))
}

const shapes = {
  // With a title, even an empty one, the value stands beside the label of a touched bar.
  line: () => ({ type: 'line', title: '' }),
  bar: () => ({
    type: 'bar',
    baseValue: 0,
    attrs: ({ coordinate, barSpace }: Spot) => ({
      x: coordinate.current.x - barSpace.halfGapBar,
      width: barSpace.gapBar,
    }),
  }),
  /** The piece from the previous bar to this one. */
  area: ({ key, to }: Figure) => ({
    type: 'polygon',
    attrs: ({ data, coordinate: { prev, current }, bounding }: Spot) => {
      if (data.prev?.[key] === undefined) return null
      const edge = (place: typeof current) => ({ x: place.x, y: (to && place[to]) || bounding.height })
      const value = (place: typeof current) => ({ x: place.x, y: place[key] ?? 0 })
      return { coordinates: [value(prev), value(current), edge(current), edge(prev)] }
    },
  }),
}

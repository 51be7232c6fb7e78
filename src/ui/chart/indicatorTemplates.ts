import { type Bars, type ChartIndicator, type Figure, indicators, shownIndicators } from './indicators'
import { LOWER_PANE, PRICE_PANE, STACKED } from './panes'
import type { ChartColours } from './theme'

type Row = Readonly<Record<string, number | undefined>>

/** A line at the latest price. */
export function priceLine(colour: string) {
  return {
    name: 'priceLine',
    shortName: '',
    series: 'price' as const,
    calc: () => [],
    draw: ({ ctx, chart, bounding, yAxis }: PaneSketch) => {
      const last = chart.getDataList().at(-1)
      if (!last) return true
      const y = yAxis.convertToNicePixel(last.close) + 0.5
      ctx.strokeStyle = colour
      ctx.setLineDash([3, 3])
      ctx.beginPath()
      ctx.moveTo(0, y)
      ctx.lineTo(bounding.width, y)
      ctx.stroke()
      return true
    },
  }
}

/** What the chart passes when it draws a pane. */
interface PaneSketch {
  readonly ctx: CanvasRenderingContext2D
  readonly chart: { getDataList(): Bars }
  readonly bounding: { readonly width: number }
  readonly yAxis: { convertToNicePixel(value: number): number }
}

/** What the chart passes when it draws one value of a figure: the values of the bars, and where they lie. */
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

/** Methods of the chart that change its indicators. */
interface IndicatorsChart {
  getIndicators(filter: { name: string }): readonly unknown[]
  createIndicator(indicator: { name: string; paneId: string; calcParams: number[] }, isStack: boolean): unknown
  overrideIndicator(indicator: { name: string; calcParams: number[] }): unknown
  removeIndicator(filter: { name: string }): unknown
  setPaneOptions(options: { id: string; height: number; order: number }): void
  overrideYAxis(axis: { paneId: string; gap: { top: number; bottom: number }; createTicks?: () => never[] }): void
}

/** Shows these indicators and no others. `height`: of the whole chart, in pixels. */
export function showIndicators(chart: IndicatorsChart, chosen: readonly ChartIndicator[], height: number) {
  const shown = shownIndicators(chosen)
  for (const [name, { pane, bars }] of Object.entries(indicators)) {
    const wanted = shown.find(indicator => indicator.name === name)
    if (!wanted) {
      chart.removeIndicator({ name })
      continue
    }
    const count = wanted.bars ?? bars
    const paneId = pane === 'price' ? PRICE_PANE : pane
    const indicator = { name, paneId, calcParams: count ? [count] : [] }
    if (chart.getIndicators({ name }).length > 0) chart.overrideIndicator(indicator)
    else chart.createIndicator(indicator, STACKED)
    if (pane === 'price') continue
    chart.setPaneOptions({ id: pane, height: height * LOWER_PANE, order: pane === 'volume' ? 1 : 2 })
    chart.overrideYAxis({ paneId, gap: { top: 8, bottom: 0 }, ...(pane === 'volume' && { createTicks: () => [] }) })
  }
}

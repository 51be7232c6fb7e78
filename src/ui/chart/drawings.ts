import { numberText } from '@core/i18n/format'
import { onKey } from './onKey'
import { PRICE_PANE } from './panes'

export type DrawingTool = 'trendline' | 'fib'

interface Place {
  readonly x: number
  readonly y: number
}

/** Returns the high or the low of a bar, whichever is nearer to the value. */
export function nearestEnd({ high, low }: { high: number; low: number }, value: number): number {
  return high - value < value - low ? high : low
}

const LEVELS = [1, 0.618, 0.5, 0.382, 0.236, 0]

/** Returns the levels of a retracement, from 100 % at the first price to 0 % at the second, and where they lie. */
export function retracement(
  places: readonly Place[],
  prices: readonly (number | undefined)[],
  decimals: number,
): readonly { from: Place; to: Place; text: string }[] {
  const [start, end] = places
  const [first = 0, second = 0] = prices
  if (!start || !end) return []
  return LEVELS.map(share => {
    const y = end.y + (start.y - end.y) * share
    const price = second + (first - second) * share
    return {
      from: { x: Math.min(start.x, end.x), y },
      to: { x: Math.max(start.x, end.x), y },
      text: `${numberText(share * 100, 0, 1)}% ${numberText(price, decimals, decimals)}`,
    }
  })
}

/** What the chart passes when it asks for the figures of a drawing. */
interface Sketch {
  readonly chart: { getSymbol(): { pricePrecision: number } | null }
  readonly overlay: { readonly points: readonly { readonly value?: number }[] }
  readonly coordinates: Place[]
}

/** The tools in the form in which the chart takes them. */
export const drawingTemplates = [
  {
    name: 'trendline',
    totalStep: 3,
    needDefaultPointFigure: true,
    createPointFigures: ({ coordinates }: Sketch) => ({ type: 'line', attrs: { coordinates } }),
  },
  {
    name: 'fib',
    totalStep: 3,
    needDefaultPointFigure: true,
    createPointFigures: ({ chart, overlay, coordinates }: Sketch) => {
      const prices = overlay.points.map(({ value }) => value)
      const levels = retracement(coordinates, prices, chart.getSymbol()?.pricePrecision ?? 0)
      return [
        { type: 'line', attrs: levels.map(({ from, to }) => ({ coordinates: [from, to] })) },
        {
          type: 'text',
          attrs: levels.map(({ from, text }) => ({ ...from, text, baseline: 'bottom' })),
          ignoreEvent: true,
        },
      ]
    },
  },
] satisfies readonly { name: DrawingTool; [key: string]: unknown }[]

interface DataBar {
  readonly timestamp: number
  readonly high: number
  readonly low: number
}

interface Drawing {
  readonly id: string
  readonly paneId: string
  groupId: string
  readonly points: { readonly timestamp?: number; value?: number }[]
}

interface DrawingEvent {
  readonly overlay: Drawing
  readonly figure?: { readonly type: string }
}

/** Methods of the chart that are used to draw. */
interface DrawingChart {
  getDataList(): readonly DataBar[]
  setScrollEnabled(enabled: boolean): void
  removeOverlay(filter: { groupId: string }): unknown
  createOverlay(drawing: {
    name: string
    groupId: string
    onDrawing(event: DrawingEvent): void
    onPressedMoving(event: DrawingEvent): void
    onDrawEnd(event: DrawingEvent): void
  }): unknown
}

/** Draws with the taps that follow. Escape drops what is unfinished. Returns the function that ends it. */
export function startDrawing(chart: DrawingChart, tool: DrawingTool, onDone: (id: string) => void): () => void {
  const drop = () => chart.removeOverlay({ groupId: 'unfinished' })
  const begin = () => {
    drop()
    chart.createOverlay({
      name: tool,
      groupId: 'unfinished',
      onDrawing: event => {
        // Below the prices there is nothing to draw on. The library is still busy with this tap.
        if (event.overlay.paneId !== PRICE_PANE) queueMicrotask(begin)
        else if (tool === 'trendline') snapToBars(event.overlay, chart.getDataList())
      },
      onPressedMoving: event => {
        if (tool === 'trendline' && event.figure?.type === 'circle') snapToBars(event.overlay, chart.getDataList())
      },
      onDrawEnd: ({ overlay }) => {
        const [start, end] = overlay.points
        // A double tap ends a drawing at its start.
        if (!end || (start?.timestamp === end.timestamp && start?.value === end.value)) return begin()
        overlay.groupId = 'finished'
        onDone(overlay.id)
      },
    })
  }
  const unfollow = onKey('Escape', begin)
  begin()
  chart.setScrollEnabled(false)
  return () => {
    unfollow()
    drop()
    chart.setScrollEnabled(true)
  }
}

/** Moves the ends of a line to the high or low of their bars. */
function snapToBars({ points }: Drawing, bars: readonly DataBar[]) {
  for (const point of points) {
    const bar = bars.find(({ timestamp }) => timestamp === point.timestamp)
    if (bar && point.value !== undefined) point.value = nearestEnd(bar, point.value)
  }
}

import { localTime, numberText } from '@core/i18n/format'
import { IntlStore } from '@core/i18n/IntlStore'
import { locales } from '@core/i18n/locales'
import { useStore } from '@core/useStore'
import { Empty } from '@ui/Empty'
import { LoadAgain } from '@ui/LoadAgain'
import { Loading } from '@ui/Loading'
import {
  type CandleTooltipLegendsCustomCallback,
  type Chart,
  dispose,
  init,
  type KLineData,
  registerIndicator,
  registerOverlay,
} from 'klinecharts'
import { Trash2 } from 'lucide-react'
import { useEffect, useEffectEvent, useRef, useState } from 'react'
import { barSpace, barSpaceLimit } from './barSpace'
import { type DrawingTool, drawingTemplates, startDrawing } from './drawings'
import { Figures } from './Figures'
import type { ChartBar, ChartFeed } from './feed'
import type { ChartIndicator } from './indicators'
import { indicatorTemplates, priceLine, showIndicators } from './indicatorTemplates'
import { onKey } from './onKey'
import styles from './PriceChart.module.css'
import { PRICE_PANE, STACKED } from './panes'
import { useText } from './text'
import { chartTheme } from './theme'
import { timeTicks } from './timeTicks'
import { type BarsPlot, useBars } from './useBars'

interface PriceChartProps {
  /** Bars of the market to show. Pass another feed to show another market. */
  feed: ChartFeed
  /** Width of a bar, in seconds. */
  bucketSize: number
  priceDecimals: number
  volumeDecimals: number
  indicators?: readonly ChartIndicator[] | undefined
  /** While set, taps draw: the first one the start, the second one the end. */
  tool?: DrawingTool | undefined
  /** Called after each finished drawing. */
  onToolDone?(): void
  /** Visible seconds up to now. Default: as many bars as are easy to read. */
  zoom?: number | 'all' | undefined
  /** Whether to show open, high, low, close and volume of the touched bar, else of the last one. */
  figures?: boolean
}

/** Minimum distance between two times below the chart, in pixels. */
const TICK_SPACE = 64

/** Space beside the last bar, in pixels. */
const RIGHT_MARGIN = 4

/** Distance from the last price, in pixels, within which its tag covers the figures of the axis. */
const TAG_SPACE = 16

/** Candles that fill the parent element. */
export function PriceChart(props: PriceChartProps) {
  const { feed, bucketSize, priceDecimals, volumeDecimals, indicators: chosen, tool, zoom } = props
  const text = useText()
  // Changes with the time zone, too.
  const language = useStore(IntlStore, state => state.loaded)
  const element = useRef<HTMLDivElement>(null)
  const [opened, setOpened] = useState<Plot>()
  const plot = opened?.feed === feed ? opened : undefined
  const [size, setSize] = useState({ width: 0, height: 0 })
  const [bar, setBar] = useState<KLineData>()
  const [drawings, setDrawings] = useState<readonly string[]>([])
  const { status, reason, reload } = useBars(plot, bucketSize)

  const onBar = useEffectEvent((bar: KLineData | undefined) => {
    if (props.figures) setBar(bar)
  })
  useEffect(() => {
    if (!element.current) return
    const opened = openPlot(element.current, feed, onBar)
    setOpened(opened)
    setDrawings([])
    const observer = new ResizeObserver(entries => {
      for (const { contentRect } of entries) setSize({ width: contentRect.width, height: contentRect.height })
    })
    observer.observe(element.current)
    return () => {
      observer.disconnect()
      dispose(opened.chart)
    }
  }, [feed])

  useEffect(() => {
    plot?.chart.setSymbol({ ticker: '', pricePrecision: priceDecimals, volumePrecision: volumeDecimals })
  }, [plot, priceDecimals, volumeDecimals])

  useEffect(() => {
    if (plot) showIndicators(plot.chart, chosen ?? [], size.height)
  }, [plot, chosen, size.height])

  useEffect(() => {
    if (!plot || status !== 'shown' || size.width === 0) return
    const { chart } = plot
    const times = chart.getDataList().map(({ timestamp }) => timestamp)
    // The library takes over a new width only in the next frame.
    const width = size.width - (chart.getSize(PRICE_PANE, 'yAxis')?.width ?? 0)
    chart.setBarSpace(barSpace(times, width, zoom))
    chart.scrollToRealTime()
  }, [plot, status, size.width, zoom])

  useEffect(() => {
    if (plot) showTimes(plot.chart, locales[language.code].tag)
  }, [plot, language])

  const finish = useEffectEvent((id: string) => {
    setDrawings([...drawings, id])
    props.onToolDone?.()
  })
  useEffect(() => {
    if (!plot || !tool) return
    return startDrawing(plot.chart, tool, finish)
  }, [plot, tool])

  const removeLast = () => {
    const id = drawings.at(-1)
    if (id) plot?.chart.removeOverlay({ id })
    setDrawings(drawings.slice(0, -1))
  }
  const onDelete = useEffectEvent(removeLast)
  useEffect(() => onKey('Delete', onDelete), [])

  return (
    <div className={styles['chart']} data-ground="ink">
      {props.figures && <Figures bar={status === 'shown' ? bar : undefined} {...{ priceDecimals, volumeDecimals }} />}
      <div className={styles['area']}>
        <div
          ref={element}
          className={styles['plot']}
          hidden={status !== 'shown'}
          role="img"
          aria-label={text('exchange.chart')}
        />
        {status === 'shown' && drawings.length > 0 && (
          <button
            type="button"
            className={`icon-button ${styles['remove']}`}
            aria-label={text('exchange.remove_drawing')}
            onClick={removeLast}
          >
            <Trash2 className="icon" />
          </button>
        )}
        {status === 'loading' && <Loading />}
        {status === 'failed' && <LoadAgain onRetry={reload}>{reason}</LoadAgain>}
        {status === 'empty' && (
          <Empty>
            <p>{text('exchange.no_data')}</p>
          </Empty>
        )}
      </div>
    </div>
  )
}

interface Plot extends BarsPlot {
  readonly chart: Chart
}

for (const template of drawingTemplates) registerOverlay(template)

function openPlot(element: HTMLElement, feed: ChartFeed, onBar: (bar: KLineData | undefined) => void): Plot {
  const { styles, colours } = chartTheme(element)
  for (const template of indicatorTemplates(colours)) registerIndicator(template)
  registerIndicator(priceLine(colours.text))
  const chart = init(element, {
    styles,
    decimalFold: { format: String },
    // Beside the cross. The library's own format keeps the time zone in which the chart was opened.
    formatter: {
      formatDate: ({ timestamp }) => new Date(localTime(timestamp)).toISOString().slice(0, 16).replace('T', ' '),
    },
    layout: { barSpaceLimit, pane: { dragEnabled: false } },
  })
  if (!chart) throw new Error('The chart has no element.')
  chart.getDom()?.removeAttribute('tabindex')
  chart.createIndicator({ name: 'priceLine', paneId: PRICE_PANE }, STACKED)
  chart.setMaxOffsetLeftDistance(0)
  chart.setMaxOffsetRightDistance(RIGHT_MARGIN)
  chart.setOffsetRightDistance(RIGHT_MARGIN)
  const isCovered = (y: number) => {
    const last = chart.getDataList().at(-1)
    const [axis] = chart.getYAxes({ paneId: PRICE_PANE })
    return last && axis && Math.abs(axis.convertToNicePixel(last.close) - y) < TAG_SPACE
  }
  chart.overrideYAxis({
    gap: { top: 16, bottom: 16 },
    createTicks: ({ defaultTicks }) =>
      defaultTicks.map(tick => {
        const decimals = String(tick.value).split('.')[1]?.length ?? 0
        const text = numberText(tick.value, decimals, decimals)
        // Read at each drawing. The ticks themselves stay while the price moves between the same highs and lows.
        return {
          ...tick,
          get text() {
            return isCovered(tick.coord) ? '' : text
          },
        }
      }),
  })
  // The library calls this whenever it draws, with the touched bar, else with the last one.
  const template: CandleTooltipLegendsCustomCallback = ({ current }) => {
    if (current) onBar(current)
    return []
  }
  chart.setStyles({ candle: { tooltip: { legend: { template } } } })

  // The library would also accept late bars, of an earlier market or width. It gets those that are loaded already.
  let bars: KLineData[] = []
  let add = (_: KLineData) => {}
  chart.setDataLoader({
    getBars: ({ callback }) => callback(bars),
    subscribeBar: ({ callback }) => {
      add = callback
    },
  })
  return {
    chart,
    feed,
    show: (loaded, bucketSize) => {
      bars = loaded.map(toData)
      onBar(undefined)
      chart.setPeriod({ type: 'minute', span: bucketSize / 60 })
    },
    add: bar => add(toData(bar)),
  }
}

function toData({ time, ...prices }: ChartBar): KLineData {
  return { timestamp: time, ...prices }
}

function showTimes(chart: Chart, language: string) {
  chart.overrideXAxis({
    createTicks: ({ range, bounding }) => {
      const first = Math.max(0, range.from - 1)
      const times = chart.getDataList().slice(first, range.to)
      const apart = TICK_SPACE / chart.getBarSpace().bar
      const localTimes = times.map(({ timestamp }) => localTime(timestamp))
      const ticks = timeTicks(localTimes, apart, language).map(({ index, text }) => {
        const [place] = [chart.convertToPixel({ dataIndex: first + index })].flat()
        return { text, value: text, coord: place?.x ?? 0 }
      })
      // Cut off at an edge, "12/29" would read as another day.
      return ticks.filter(({ coord }) => Math.min(coord, bounding.width - coord) > TICK_SPACE / 4)
    },
  })
}

import { numberText } from '@core/i18n/format'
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
  type OverlayEvent,
  registerIndicator,
  registerOverlay,
} from 'klinecharts'
import { Trash2 } from 'lucide-react'
import { useEffect, useEffectEvent, useRef, useState } from 'react'
import { type DrawingTool, drawingTemplates, nearestEnd } from './drawings'
import { Figures } from './Figures'
import type { ChartBar, ChartFeed } from './feed'
import { type ChartIndicator, indicators, indicatorTemplates, shownIndicators } from './indicators'
import styles from './PriceChart.module.css'
import { useText } from './text'
import { chartTheme } from './theme'
import { localClock, timeTicks } from './timeTicks'
import { type BarsPlot, useBars } from './useBars'

interface PriceChartProps {
  /** Another feed is another market. */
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
  /** An IANA name. Default: the time zone of the device. */
  timeZone?: string
}

/** The library's name for the pane with the candles. */
const PRICE_PANE = 'candle_pane'
/** Default width of a bar with its gap, in pixels. */
const BAR_SPACE = 5
const barSpaceLimit = { min: 0.2, max: 50 }
/** Least distance between two times below the chart, in pixels. */
const TICK_SPACE = 64
/** Height of a pane below the prices, as a part of the whole. */
const LOWER_PANE = 0.2

/** Candles that fill the parent element. */
export function PriceChart(props: PriceChartProps) {
  const { feed, bucketSize, priceDecimals, volumeDecimals, indicators: chosen, tool, zoom, timeZone } = props
  const text = useText()
  const language = useStore(IntlStore, state => locales[state.currentLocale].tag)
  const element = useRef<HTMLDivElement>(null)
  const [opened, setOpened] = useState<Plot>()
  const plot = opened?.feed === feed ? opened : undefined
  const [size, setSize] = useState({ width: 0, height: 0 })
  const [bar, setBar] = useState<KLineData>()
  const [drawings, setDrawings] = useState<readonly string[]>([])
  const { status, reload } = useBars(plot, bucketSize)

  useEffect(() => {
    if (!element.current) return
    const opened = openPlot(element.current, feed, setBar)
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
    if (plot) showIndicators(plot.chart, shownIndicators(chosen ?? []), size.height * LOWER_PANE)
  }, [plot, chosen, size.height])

  useEffect(() => {
    if (plot && status === 'shown' && size.width > 0) fitBars(plot.chart, zoom)
  }, [plot, status, size.width, zoom])

  useEffect(() => {
    if (plot) showTimes(plot.chart, bucketSize, language, timeZone)
  }, [plot, bucketSize, language, timeZone])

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
        {status === 'failed' && <LoadAgain onRetry={reload} />}
        {status === 'empty' && (
          <Empty>
            <p>{text('exchange.no_data')}</p>
          </Empty>
        )}
      </div>
    </div>
  )
}

/** Calls back at each press of this key, except in fields and dialogs, which have their own use for it. */
function onKey(key: string, callback: () => void): () => void {
  const listener = (event: KeyboardEvent) => {
    const isTaken = event.target instanceof Element && event.target.closest('input, textarea, dialog')
    if (event.key === key && !isTaken) callback()
  }
  document.addEventListener('keydown', listener)
  return () => document.removeEventListener('keydown', listener)
}

interface Plot extends BarsPlot {
  readonly chart: Chart
}

for (const template of drawingTemplates) registerOverlay(template)

function openPlot(element: HTMLElement, feed: ChartFeed, onBar: (bar: KLineData) => void): Plot {
  const { styles, colours } = chartTheme(element)
  for (const template of indicatorTemplates(colours)) registerIndicator(template)
  registerPriceLine(colours.text)
  const chart = init(element, {
    styles,
    decimalFold: { format: String },
    layout: { barSpaceLimit, pane: { dragEnabled: false } },
  })
  if (!chart) throw new Error('The chart has no element.')
  chart.getDom()?.removeAttribute('tabindex')
  chart.createIndicator({ name: 'priceLine', paneId: PRICE_PANE }, true)
  chart.setMaxOffsetLeftDistance(0)
  chart.setMaxOffsetRightDistance(0)
  chart.overrideYAxis({
    gap: { top: 16, bottom: 16 },
    createTicks: ({ defaultTicks }) =>
      defaultTicks.map(tick => {
        const decimals = String(tick.value).split('.')[1]?.length ?? 0
        return { ...tick, text: numberText(tick.value, decimals, decimals) }
      }),
  })
  // The library calls this whenever it draws, with the touched bar, else with the last one.
  const template: CandleTooltipLegendsCustomCallback = ({ current }) => {
    if (current) onBar(current)
    return []
  }
  chart.setStyles({ candle: { tooltip: { legend: { template } } } })

  // The library asks for its bars and would accept an answer that comes too late: it gets those that are there.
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
      chart.setPeriod({ type: 'minute', span: bucketSize / 60 })
    },
    add: bar => add(toData(bar)),
  }
}

function toData({ time, ...prices }: ChartBar): KLineData {
  return { timestamp: time, ...prices }
}

/** Shows the period up to now, or as many bars as are easy to read. */
function fitBars(chart: Chart, zoom: number | 'all' | undefined) {
  const bars = chart.getDataList()
  const start = zoom === 'all' ? 0 : Date.now() - (zoom ?? 0) * 1000
  const count = bars.filter(({ timestamp }) => timestamp > start).length
  const width = chart.getSize(PRICE_PANE, 'main')?.width ?? 0
  const space = zoom === undefined ? BAR_SPACE : width / Math.max(1, count)
  chart.setBarSpace(Math.min(barSpaceLimit.max, Math.max(barSpaceLimit.min, space)))
  chart.scrollToRealTime()
}

function showTimes(chart: Chart, bucketSize: number, language: string, timeZone = '') {
  const toLocal = localClock(timeZone || undefined)
  chart.setTimezone(timeZone)
  chart.overrideXAxis({
    createTicks: ({ range }) => {
      const first = Math.max(0, range.from - 1)
      const times = chart.getDataList().slice(first, range.to)
      const apart = (TICK_SPACE / chart.getBarSpace().bar) * bucketSize * 1000
      const localTimes = times.map(({ timestamp }) => toLocal(timestamp))
      return timeTicks(localTimes, apart, language).map(({ index, text }) => {
        const [place] = [chart.convertToPixel({ dataIndex: first + index })].flat()
        return { text, value: text, coord: place?.x ?? 0 }
      })
    },
  })
}

function showIndicators(chart: Chart, chosen: readonly ChartIndicator[], paneHeight: number) {
  for (const [name, { pane, bars }] of Object.entries(indicators)) {
    const wanted = chosen.find(indicator => indicator.name === name)
    if (!wanted) {
      chart.removeIndicator({ name })
      continue
    }
    const count = wanted.bars ?? bars
    const paneId = pane === 'price' ? PRICE_PANE : pane
    const indicator = { name, paneId, calcParams: count ? [count] : [] }
    if (chart.getIndicators({ name }).length > 0) chart.overrideIndicator(indicator)
    else chart.createIndicator(indicator, true)
    if (pane === 'price') continue
    chart.setPaneOptions({ id: pane, height: paneHeight, order: pane === 'volume' ? 1 : 2 })
    chart.overrideYAxis({ paneId, gap: { top: 8, bottom: 0 }, ...(pane === 'volume' && { createTicks: () => [] }) })
  }
}

/** The library's own line has the colour of the last candle. */
function registerPriceLine(colour: string) {
  registerIndicator({
    name: 'priceLine',
    shortName: '',
    series: 'price',
    calc: () => [],
    draw: ({ ctx, chart, bounding, yAxis }) => {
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
  })
}

/** Draws with the taps that follow. Escape drops what is unfinished. Returns the function that ends it. */
function startDrawing(chart: Chart, tool: DrawingTool, onDone: (id: string) => void): () => void {
  const drop = () => chart.removeOverlay({ groupId: 'unfinished' })
  const begin = () => {
    drop()
    chart.createOverlay({
      name: tool,
      groupId: 'unfinished',
      onDrawing: event => {
        // Below the prices there is nothing to draw on. The library is still busy with this tap.
        if (event.overlay.paneId !== PRICE_PANE) queueMicrotask(begin)
        else if (tool === 'trendline') snap(event)
      },
      onPressedMoving: event => {
        if (tool === 'trendline' && event.figure?.type === 'circle') snap(event)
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
function snap({ chart, overlay }: OverlayEvent<unknown>) {
  for (const point of overlay.points) {
    const bar = chart.getDataList().find(({ timestamp }) => timestamp === point.timestamp)
    if (bar && point.value !== undefined) point.value = nearestEnd(bar, point.value)
  }
}

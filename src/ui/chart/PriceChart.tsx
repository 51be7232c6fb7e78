import { numberText } from '@core/i18n/format'
import { IntlStore } from '@core/i18n/IntlStore'
import { locales } from '@core/i18n/locales'
import { useStore } from '@core/useStore'
import { Empty } from '@ui/Empty'
import { LoadAgain } from '@ui/LoadAgain'
import { Loading } from '@ui/Loading'
import { type CandleTooltipLegendsCustomCallback, type Chart, dispose, init, type KLineData } from 'klinecharts'
import { useEffect, useRef, useState } from 'react'
import { Figures } from './Figures'
import type { ChartBar, ChartFeed } from './feed'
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
  /** Whether to show open, high, low, close and volume of the touched bar, else of the last one. */
  figures?: boolean
  /** An IANA name. Default: the time zone of the device. */
  timeZone?: string
}

/** Default width of a bar with its gap, in pixels. */
const BAR_SPACE = 5
/** Least distance between two times below the chart, in pixels. */
const TICK_SPACE = 64

/** Candles that fill the parent element. */
export function PriceChart(props: PriceChartProps) {
  const { feed, bucketSize, priceDecimals, volumeDecimals, figures = false, timeZone } = props
  const text = useText()
  const language = useStore(IntlStore, state => locales[state.currentLocale].tag)
  const element = useRef<HTMLDivElement>(null)
  const [plot, setPlot] = useState<Plot>()
  const [bar, setBar] = useState<KLineData>()
  const { status, reload } = useBars(plot, feed, bucketSize)

  useEffect(() => {
    if (!element.current) return
    const opened = openPlot(element.current, setBar)
    setPlot(opened)
    return () => dispose(opened.chart)
  }, [])

  useEffect(() => {
    plot?.chart.setSymbol({ ticker: '', pricePrecision: priceDecimals, volumePrecision: volumeDecimals })
  }, [plot, priceDecimals, volumeDecimals])

  useEffect(() => {
    if (!plot) return
    const { chart } = plot
    const toLocal = localClock(timeZone)
    chart.setTimezone(timeZone ?? '')
    chart.overrideXAxis({
      createTicks: ({ range }) => {
        const first = Math.max(0, range.from - 1)
        const times = chart.getDataList().slice(first, range.to)
        const apart = (TICK_SPACE / chart.getBarSpace().bar) * bucketSize * 1000
        const ticks = timeTicks(
          times.map(({ timestamp }) => toLocal(timestamp)),
          apart,
          language,
        )
        return ticks.map(({ index, text }) => {
          const place = chart.convertToPixel({ dataIndex: first + index })
          return { text, value: text, coord: Array.isArray(place) ? 0 : (place.x ?? 0) }
        })
      },
    })
  }, [plot, timeZone, language, bucketSize])

  return (
    <div className={styles['chart']} data-ground="ink">
      {figures && <Figures bar={status === 'shown' ? bar : undefined} {...{ priceDecimals, volumeDecimals }} />}
      <div className={styles['area']}>
        <div
          ref={element}
          className={styles['plot']}
          hidden={status !== 'shown'}
          role="img"
          aria-label={text('exchange.chart')}
        />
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

interface Plot extends BarsPlot {
  readonly chart: Chart
}

function openPlot(element: HTMLElement, onBar: (bar: KLineData) => void): Plot {
  const chart = init(element, {
    styles: chartTheme(element).styles,
    decimalFold: { format: String },
  })
  if (!chart) throw new Error('The chart has no element.')
  chart.getDom()?.removeAttribute('tabindex')
  chart.setBarSpace(BAR_SPACE)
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

/** Colours that have no token, because they appear in charts only. */
const indicatorColours = {
  average: '#4ba3e3',
  averageFill: '#4ba3e333',
  shortAverage: '#ff7f0e',
  longAverage: '#b48ae0',
  band: '#dd8a31',
  bandFill: '#4682b433',
  histogram: '#4682b4',
}

export type ChartColours = ReturnType<typeof chartColours>

function chartColours(style: CSSStyleDeclaration) {
  const token = (name: string) => style.getPropertyValue(`--${name}`).trim()
  return {
    ...indicatorColours,
    rise: token('bid'),
    fall: token('ask'),
    onPrice: token('on-price'),
    text: token('chart-text'),
    line: token('chart-line'),
    volume: `${token('chart-volume')}8c`,
    label: token('raised'),
  }
}

/** Reads the look of a chart from the tokens and the font of the element that it fills. */
export function chartTheme(element: Element) {
  const style = getComputedStyle(element)
  const colours = chartColours(style)
  const font = { family: style.fontFamily, size: Number.parseFloat(style.fontSize), weight: 'normal' }
  const label = { ...font, paddingLeft: 4, paddingRight: 4, paddingTop: 4, paddingBottom: 4, borderRadius: 3 }
  const candles = {
    upColor: colours.rise,
    downColor: colours.fall,
    noChangeColor: colours.fall,
  }
  const grid = { size: 0.5, color: colours.line, dashedValue: [1, 4] }
  const axis = { axisLine: { show: false }, tickLine: { show: false } }
  const tick = { ...font, color: colours.text, marginStart: 5 }
  /** Puts the figures of the indicators on the margin of the page. */
  const offsetLeft = 8
  const pointer = {
    line: { color: colours.text, dashedValue: [3, 3] },
    text: { ...label, color: colours.text, backgroundColor: colours.label, borderSize: 0 },
  }
  return {
    colours,
    styles: {
      grid: { horizontal: grid, vertical: grid },
      candle: {
        bar: {
          ...candles,
          upBorderColor: colours.rise,
          downBorderColor: colours.fall,
          noChangeBorderColor: colours.fall,
          upWickColor: colours.rise,
          downWickColor: colours.fall,
          noChangeWickColor: colours.fall,
        },
        priceMark: {
          high: { show: false },
          low: { show: false },
          last: {
            ...candles,
            line: { show: false },
            // The axis is measured without separators, which need the room on the right.
            text: { ...label, paddingRight: 7, weight: 'bold', color: colours.onPrice },
          },
        },
        tooltip: { offsetLeft, title: { show: false } },
      },
      indicator: {
        tooltip: {
          offsetLeft,
          showRule: 'follow_cross' as const,
          title: { ...font, color: colours.text },
          legend: font,
        },
      },
      xAxis: { ...axis, tickText: { ...tick, marginEnd: 10 } },
      yAxis: { ...axis, tickText: { ...tick, marginEnd: 5 } },
      separator: { size: 0 },
      overlay: {
        line: { color: colours.line },
        // The transparent border enlarges the area that takes a touch.
        point: {
          color: colours.line,
          activeColor: colours.text,
          radius: 4,
          activeRadius: 6,
          borderSize: 14,
          activeBorderSize: 12,
          borderColor: 'transparent',
          activeBorderColor: 'transparent',
        },
        text: {
          ...font,
          color: colours.line,
          backgroundColor: 'transparent',
          borderSize: 0,
          paddingLeft: 0,
          paddingTop: 0,
          paddingBottom: 2,
        },
      },
      crosshair: { horizontal: pointer, vertical: pointer },
    },
  }
}

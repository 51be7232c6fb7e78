import { replaceName } from './assetName'
import { decimalText } from './decimal'
import { plainNumber } from './plainNumber'

/** Returns an amount with its thousands grouped by commas; "" if the text does not begin with a number. */
export function formatCommaAmount(value: string | number): string {
  if (value === 0) return ''
  const text = (typeof value === 'number' && Number.isFinite(value) ? decimalText(value) : String(value))
    .trim()
    .replaceAll(',', '')
    .replace(/^0+(?=0)/, '')
  if (text.startsWith('.')) return `0${text}`
  return groupDigits(/^[-+]?(\d+\.?\d*|\.\d+)(e[-+]?\d+)?/i.exec(text)?.[0] ?? '')
}

/** Returns an amount of the services for a text: "1,012.8". null, which could not be read, is "--". */
export function serviceAmountText(amount: string | number | null): string {
  const units = plainNumber(amount)
  return formatCommaAmount(units) || units
}

/** Returns an amount of the services with the name of its coin: "1,012.8 ZTK". */
export function coinAmount(amount: string | number | null, symbol: string): string {
  return `${serviceAmountText(amount)} ${replaceName(symbol).name}`
}

/** "1234567.891" → "1,234,567.891". */
function groupDigits(decimal: string): string {
  const [whole = '', ...fraction] = decimal.split('.')
  return [whole.replace(/\B(?=(\d{3})+$)/g, ','), ...fraction].join('.')
}

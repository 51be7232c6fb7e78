import type { ChainAsset } from '@chainlib/chain/objects'
import { testPrefix } from '@core/config'
import { text } from '@core/i18n/text'

/** Of the platform's own coins. */
export const ownPrefix = 'ZORB.'
/** Of coins that others make. */
const foreignPrefixes = ['JADE.', 'TEST.'].filter(prefix => prefix !== testPrefix)
/** Prefixes that tell where an asset comes from. The shown ones stand before its name in lower case. */
const hiddenPrefixes = [...foreignPrefixes, ...(testPrefix ? [testPrefix] : []), ownPrefix]
const shownPrefixes = ['TRADE.', 'OPEN.', 'METAEX.', 'BRIDGE.', 'RUDEX.']

interface AssetNameParts {
  readonly name: string | undefined
  /** What to show before the name, if anything. */
  readonly prefix: string | undefined
}

/**
 * Returns the display name of a symbol. A prefix is cut at the start only, or a foreign asset could pass for a known
 * one. An amount may stand before the symbol, as in "100 ZORB.USDT".
 */
export function replaceName(symbol: string, isBitAsset?: boolean): AssetNameParts & { readonly name: string }
export function replaceName(symbol: string | undefined, isBitAsset?: boolean): AssetNameParts
export function replaceName(symbol: string | undefined, isBitAsset = false): AssetNameParts {
  if (symbol === undefined) return { name: undefined, prefix: 'ZORB' }
  // Symbols begin with a letter.
  const [amount = ''] = /^[\d.,]+\s*/.exec(symbol) ?? []
  const rest = symbol.slice(amount.length)
  const cut = [...hiddenPrefixes, ...shownPrefixes].find(prefix => rest.startsWith(prefix)) ?? ''
  const shown = shownPrefixes.includes(cut) ? cut.toLowerCase() : undefined
  return { name: amount + displayName(rest.slice(cut.length)), prefix: isBitAsset ? '' : shown }
}

function displayName(name: string): string {
  if (name === 'ZTK1') return `ZTK-${text('zorbFunds.lockWallet')}`
  if (name === 'ZTK2') return `ZTK-${text('zorbFunds.lockWallet')}Ⅱ`
  return name === 'DVZS' ? 'DVX2' : name
}

/** Returns what tells a coin of others from the platform's: "open." of "OPEN.USDT", "JADE." of "JADE.USDT", '' of "ZORB.USDT". */
export function foreignPrefix(symbol: string): string {
  return foreignPrefixes.find(prefix => symbol.startsWith(prefix)) ?? replaceName(symbol).prefix ?? ''
}

/** Returns the name of a coin that the user may buy or be paid in: "USDT", but "JADE.USDT". */
export function coinName(symbol: string): string {
  return foreignPrefix(symbol) + replaceName(symbol).name
}

/** The same for an asset of the chain. Without `replace` the whole symbol follows the prefix. */
export function getAssetName({ symbol }: ChainAsset, noPrefix = false, replace = true): string {
  const { name, prefix = '' } = replaceName(symbol)
  if (!replace) return noPrefix ? symbol : prefix + symbol
  return noPrefix ? name : coinName(symbol)
}

/** Returns the coin's code, the same in every language: "ZORB.USDT" is "USDT", "ZORB.ZTK1" is "ZTK1". */
export function coinCode(symbol: string): string {
  const prefix = [...hiddenPrefixes, ...shownPrefixes].find(start => symbol.startsWith(start)) ?? ''
  return symbol.slice(prefix.length)
}

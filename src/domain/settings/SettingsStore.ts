import { BaseStore } from '@core/BaseStore'
import { nodes, productAssets } from '@core/config'
import { isLocale, type Locale } from '@core/i18n/locales'
import { listOf, recordOf, type Schema } from '@core/schema'
import { storage } from '@core/storage'
import { type ExchangeMarket, exchangeMarketSchema } from '@domain/services/ZorbDexMethod'
import * as v from 'valibot'
import { type ApiServerEntry, listNodes } from './nodes'
import { type AppVersion, type Latencies, type SettingChange, type Settings, SettingsActions } from './SettingsActions'

export interface StarredMarketEntry {
  readonly id: string
  /** The last of the tabs that list the market. */
  readonly tabs: string
  readonly quote: string
  readonly base: string
}

interface SettingsState {
  readonly settings: Settings
  readonly defaults: { readonly apiServer: readonly ApiServerEntry[] }
  readonly apiLatencies: Latencies
  /** Undefined until the services have answered. */
  readonly appVersion: AppVersion | undefined
  readonly exchangeMarket: ExchangeMarket
  /** The market tabs. */
  readonly preferredBases: readonly string[]
  /** By market key: symbol of the quote, "_", symbol of the base. */
  readonly starredMarkets: Readonly<Record<string, StarredMarketEntry>>
  /** Ids of the assets that balance pages leave out. */
  readonly hiddenAssets: readonly string[]
  readonly viewSettings: Readonly<Record<string, unknown>>
}

type SettingSchemas = { readonly [Name in keyof Settings]-?: Schema<Settings[Name]> }

/** Only what was set is stored, so that a later version may change its defaults. */
const settingsSchema: Schema<Settings> = v.object({
  locale: setting(v.custom<Locale>(isLocale)),
  apiServer: v.fallback(v.string(), nodes[0]?.url ?? ''),
  activeNode: setting(v.string()),
  unit: v.fallback(v.pipe(v.string(), v.nonEmpty()), productAssets.USDT.symbol),
  walletLockTimeout: setting(v.number()),
} satisfies SettingSchemas)

/** Returns the schema of an optional setting. A value of another type counts as unset. */
function setting<Value>(schema: Schema<Value>) {
  return v.fallback(v.optional(schema), undefined)
}

/** The record also holds the settings of other versions. */
const storedSettings = () => storage.get('settings_v3', v.record(v.string(), v.unknown()), {})
const readSettings = () => v.parse(settingsSchema, storedSettings())

const starredMarkets: Schema<Readonly<Record<string, StarredMarketEntry>>> = recordOf(
  v.object({ id: v.string(), tabs: v.string(), quote: v.string(), base: v.string() }),
)

function marketState(exchangeMarket: ExchangeMarket) {
  const markets = Object.entries(exchangeMarket).flatMap(([tabs, entries]) =>
    entries.map(({ leftCoin: quote, rightCoin: base }) => ({ id: `${quote}_${base}`, tabs, quote, base })),
  )
  return {
    exchangeMarket,
    preferredBases: Object.keys(exchangeMarket),
    starredMarkets: storage.get(
      'markets',
      starredMarkets,
      Object.fromEntries(markets.map(market => [market.id, market])),
    ),
  }
}

class Store extends BaseStore<SettingsState> {
  constructor() {
    super({
      settings: readSettings(),
      defaults: { apiServer: listNodes() },
      apiLatencies: storage.get('apiLatencies', recordOf(v.number()), {}),
      appVersion: undefined,
      ...marketState(storage.get('exchangeMarket', exchangeMarketSchema, {})),
      hiddenAssets: storage.get('hiddenAssets', listOf(v.string()), []),
      viewSettings: storage.get('viewSettings_v1', v.record(v.string(), v.unknown()), {}),
    })
    this.follow(SettingsActions.changeSetting, change => this.#changeSetting(change))
    this.follow(SettingsActions.updateLatencies, apiLatencies => {
      storage.set('apiLatencies', apiLatencies)
      this.setState({ apiLatencies })
    })
    this.follow(SettingsActions.changeViewSetting, change => {
      const viewSettings = { ...this.getState().viewSettings, ...change }
      this.setState({ viewSettings })
      storage.remember('viewSettings_v1', viewSettings)
    })
    this.follow(SettingsActions.updateMarkets, markets => this.setState(marketState(markets)))
    this.follow(SettingsActions.updateVersion, appVersion => this.setState({ appVersion }))
  }

  #changeSetting({ setting, value }: SettingChange): void {
    storage.set('settings_v3', { ...storedSettings(), [setting]: value })
    // The auto-lock reads this record.
    if (setting === 'walletLockTimeout') storage.set('lockTimeout', value)
    this.setState({ settings: readSettings() })
  }
}

/** The user's settings, and the lists of nodes and markets that the app chooses from. */
export const SettingsStore = new Store()

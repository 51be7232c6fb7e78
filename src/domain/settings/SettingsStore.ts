import { BaseStore } from '@core/BaseStore'
import { nodes } from '@core/config'
import { isLocale } from '@core/i18n/locales'
import { storage } from '@core/storage'
import type { ExchangeMarket } from '@domain/services/ZorbDexMethod'
import { type ApiServerEntry, joinNodes } from './nodes'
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

/** Only what was set is stored, so that a later version may change its defaults. */
function readSettings(): Settings {
  const { locale, ...stored } = storage.get<Partial<Settings>>('settings_v3', {})
  return {
    apiServer: nodes[0]?.url ?? '',
    unit: 'ZORB.USDT',
    ...stored,
    ...(isLocale(locale) && { locale }),
  }
}

function marketState(exchangeMarket: ExchangeMarket) {
  const markets = Object.entries(exchangeMarket).flatMap(([tabs, entries]) =>
    entries.map(({ leftCoin: quote, rightCoin: base }) => ({ id: `${quote}_${base}`, tabs, quote, base })),
  )
  return {
    exchangeMarket,
    preferredBases: Object.keys(exchangeMarket),
    starredMarkets: storage.get('markets', Object.fromEntries(markets.map(market => [market.id, market]))),
  }
}

class Store extends BaseStore<SettingsState> {
  constructor() {
    super({
      settings: readSettings(),
      defaults: { apiServer: joinNodes(storage.get('defaults_v1', {})) },
      apiLatencies: storage.get('apiLatencies', {}),
      appVersion: undefined,
      ...marketState(storage.get('exchangeMarket', {})),
      hiddenAssets: storage.get('hiddenAssets', []),
      viewSettings: storage.get('viewSettings_v1', {}),
    })
    this.follow(SettingsActions.changeSetting, change => this.#changeSetting(change))
    this.follow(SettingsActions.updateLatencies, apiLatencies => {
      storage.set('apiLatencies', apiLatencies)
      this.setState({ apiLatencies })
    })
    this.follow(SettingsActions.changeViewSetting, change => {
      const viewSettings = { ...this.getState().viewSettings, ...change }
      storage.set('viewSettings_v1', viewSettings)
      this.setState({ viewSettings })
    })
    this.follow(SettingsActions.updateMarkets, markets => this.setState(marketState(markets)))
    this.follow(SettingsActions.updateVersion, appVersion => this.setState({ appVersion }))
  }

  #changeSetting({ setting, value }: SettingChange): void {
    storage.set('settings_v3', { ...storage.get('settings_v3', {}), [setting]: value })
    // The auto-lock reads this record.
    if (setting === 'walletLockTimeout') storage.set('lockTimeout', value)
    this.setState({ settings: readSettings() })
  }
}

/** The user's settings, and the lists of nodes and markets that the app chooses from. */
export const SettingsStore = new Store()

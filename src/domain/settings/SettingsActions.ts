import { dispatcher } from '@core/dispatcher'
import type { Locale } from '@core/i18n/locales'
import type { ExchangeMarket } from '@domain/services/ZorbDexMethod'

export interface Settings {
  /** The language that the user has chosen. Without one the app speaks the services' default language. */
  readonly locale?: Locale | undefined
  /** The chain node to try first: the user's choice, or the one that answered last. */
  readonly apiServer: string
  /** The chain node that the app is connected to. */
  readonly activeNode?: string | undefined
  /** The symbol of the asset in which values are shown. */
  readonly unit: string
  /** Time until an open wallet locks itself, in seconds. */
  readonly walletLockTimeout?: number | undefined
}

/** One setting and its new value. */
export type SettingChange = {
  [Name in keyof Settings]-?: { readonly setting: Name; readonly value: NonNullable<Settings[Name]> }
}[keyof Settings]

/** Milliseconds that a node took to log in, by its address. */
export type Latencies = Readonly<Record<string, number>>

/** The newest app for this kind of phone, as the services announce it. */
export interface AppVersion {
  readonly version: string
  /** HTML. */
  readonly versionContent: string
  readonly downloadUrl: string
  /** "01" forces the update. */
  readonly updateFlag: string
}

export const SettingsActions = {
  changeSetting: dispatcher.action<SettingChange>(),
  /** Replaces all earlier measurements. */
  updateLatencies: dispatcher.action<Latencies>(),
  changeViewSetting: dispatcher.action<Readonly<Record<string, unknown>>>(),
  /** The market list after a reply of the services. */
  updateMarkets: dispatcher.action<ExchangeMarket>(),
  updateVersion: dispatcher.action<AppVersion>(),
}

import { useStore } from '@core/useStore'
import { CORE_ASSET_ID } from '@domain/settings/markets'
import { SettingsStore } from '@domain/settings/SettingsStore'

/** Returns the id or symbol of the asset in which the user wants to see values. */
export function useDisplayUnit(): string {
  return useStore(SettingsStore, state => state.settings.unit) || CORE_ASSET_ID
}

import { useStore } from '@core/useStore'
import { CORE_ASSET_ID } from '@domain/settings/markets'
import { SettingsStore } from '@domain/settings/SettingsStore'

/** Id or symbol of what the user wants to see values in. */
export function useDisplayUnit(): string {
  return useStore(SettingsStore, state => state.settings.unit) || CORE_ASSET_ID
}

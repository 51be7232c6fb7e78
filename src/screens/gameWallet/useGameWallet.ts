import { apiConfig, productAssets } from '@core/config'
import { amount, textual } from '@core/schema'
import type { Endpoint } from '@domain/services/requests/Endpoint'
import { type ServiceRead, useServiceRead } from '@domain/services/requests/useServiceRead'
import * as v from 'valibot'

const gameWallet = v.object({
  assetSymbol: v.nullish(textual, productAssets.RMC.symbol),
  balance: amount,
  /** "02": nothing can be paid in, "03": nothing taken out, "04": neither. */
  transferStatus: v.nullish(textual, ''),
})
export type GameWalletAccount = Readonly<v.InferOutput<typeof gameWallet>>

/** Whether money can be paid into the wallet now. */
export function takesDeposits({ transferStatus }: GameWalletAccount): boolean {
  return !['02', '04'].includes(transferStatus)
}

/** Whether money can be taken out of the wallet now. */
export function paysOut({ transferStatus }: GameWalletAccount): boolean {
  return !['03', '04'].includes(transferStatus)
}

export const gameWalletBalance: Endpoint<GameWalletAccount> = { path: apiConfig.rmcBalance, data: gameWallet }

/** Reads the game wallet of the current account. */
export function useGameWallet(every?: number): ServiceRead<GameWalletAccount> {
  return useServiceRead(gameWalletBalance, {}, { every })
}

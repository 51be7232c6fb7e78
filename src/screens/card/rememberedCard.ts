import { storage } from '@core/storage'
import { AccountStore } from '@domain/user/AccountStore'
import * as v from 'valibot'
import type { CardInfo } from './cardState'

/** Stored to show something while the card loads. */
export interface RememberedCard {
  /** A PNG as base64. */
  readonly picture?: string | undefined
  readonly lastDigits?: string | undefined
}

/** Records of earlier versions hold the whole number, and do not say whose it is. */
const names = ['cardAccount', 'cardImg', 'cardNo'] as const

/** Removes the stored card as soon as its account is no longer the current one. To be called once, at the start. */
export function forgetCardsOfOthers(): void {
  const check = () => {
    if (storage.get('cardAccount', v.string(), undefined) !== AccountStore.getState().currentAccount) forget()
  }
  check()
  AccountStore.onChanged(check)
}

/** Returns what is stored for this account. */
export function rememberedCard(account: string): RememberedCard {
  if (storage.get('cardAccount', v.string(), '') !== account) return {}
  return {
    picture: storage.get('cardImg', v.string(), undefined),
    lastDigits: storage.get('cardNo', v.string(), undefined),
  }
}

/** Stores the card's picture and the last four digits of its number. The page works without them if storage is full. */
export function rememberCard(account: string, { cardImg, cardNo }: CardInfo): void {
  forget()
  try {
    storage.set('cardAccount', account)
    storage.set('cardNo', cardNo.replace(/\D/g, '').slice(-4))
    storage.set('cardImg', cardImg)
  } catch (error) {
    console.warn('The card was not stored', error)
  }
}

function forget(): void {
  for (const name of names) storage.remove(name)
}

import type { Holdings, PastMovement } from '../products/Wallet.ts'

/** The codes of the game's bill. */
export const movementType = {
  deposit: 1,
  withdrawal: 2,
  stake: 15,
  payout: 16,
  refund: 17,
  bonus: 18,
  invitation: 19,
  correction: 20,
  other: 99,
} as const

export interface GameMovement {
  readonly type: (typeof movementType)[keyof typeof movementType]
  /** The number of the bet, if there is one. */
  readonly orderNo: string
}

export const holdings: Holdings = { 'harbor-7': { 'ZORB.USDT': 1_204.58 } }

export const pastMovements: readonly PastMovement<GameMovement>[] = [
  [195, 'ZORB.USDT', { type: movementType.payout, orderNo: '20260301002417' }],
  [-100, 'ZORB.USDT', { type: movementType.stake, orderNo: '20260301002417' }],
  [50, 'ZORB.USDT', { type: movementType.refund, orderNo: '20260301002398' }],
  [-50, 'ZORB.USDT', { type: movementType.stake, orderNo: '20260301002398' }],
  [5, 'ZORB.USDT', { type: movementType.bonus, orderNo: '' }],
  [2, 'ZORB.USDT', { type: movementType.invitation, orderNo: '' }],
  [-300, 'ZORB.USDT', { type: movementType.withdrawal, orderNo: '' }],
  [-1.5, 'ZORB.USDT', { type: movementType.correction, orderNo: '' }],
  [0.02, 'ZORB.USDT', { type: movementType.other, orderNo: '' }],
  [1_500, 'ZORB.USDT', { type: movementType.deposit, orderNo: '' }],
]

/** What harbor-7 has staked before the start, oldest first. */
export const pastStakes: readonly number[] = Array.from({ length: 6 }, () => [10, 50, 100, 20]).flat()

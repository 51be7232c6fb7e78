import type { wallet as chinese } from '../zh/wallet'

export const wallet = {} satisfies Record<keyof typeof chinese, string>

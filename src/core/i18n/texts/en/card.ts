import type { card as chinese } from '../zh/card'

export const card = {} satisfies Record<keyof typeof chinese, string>

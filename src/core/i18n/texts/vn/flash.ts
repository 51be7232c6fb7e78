import type { flash as chinese } from '../zh/flash'

export const flash = {} satisfies Record<keyof typeof chinese, string>

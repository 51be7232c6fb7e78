import type { fund as chinese } from '../zh/fund'

export const fund = {} satisfies Record<keyof typeof chinese, string>

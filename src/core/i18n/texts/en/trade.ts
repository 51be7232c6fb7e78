import type { trade as chinese } from '../zh/trade'

export const trade = {} satisfies Record<keyof typeof chinese, string>

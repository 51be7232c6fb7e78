import type { home as chinese } from '../zh/home'

export const home = {} satisfies Record<keyof typeof chinese, string>

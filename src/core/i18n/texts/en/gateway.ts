import type { gateway as chinese } from '../zh/gateway'

export const gateway = {} satisfies Record<keyof typeof chinese, string>

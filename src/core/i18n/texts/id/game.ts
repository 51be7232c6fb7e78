import type { game as chinese } from '../zh/game'

export const game = {} satisfies Record<keyof typeof chinese, string>

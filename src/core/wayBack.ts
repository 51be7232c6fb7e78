interface WayBack {
  readonly back: string
  readonly isStep?: true
}

/** Returns the `state` of a link to a page that several pages lead to: its way back then leads to `path`. */
export function wayBackTo(path: string): WayBack {
  return { back: path }
}

/** The same for a step of a page: its way back is the previous entry in the history. */
export function stepBackTo(path: string): WayBack {
  return { ...wayBackTo(path), isStep: true }
}

/** Returns the path in a `location.state` that `wayBackTo` has made. */
export function wayBackOf(state: unknown): string | undefined {
  if (typeof state !== 'object' || state === null || !('back' in state)) return undefined
  return typeof state.back === 'string' ? state.back : undefined
}

/** Whether `stepBackTo` has made a `location.state`. */
export function isStepBack(state: unknown): boolean {
  return typeof state === 'object' && state !== null && 'isStep' in state
}

/** The `location.state` of the pages opened so far, by path. A page that the user comes back to has it again. */
export const pageStates = new Map<string, unknown>()

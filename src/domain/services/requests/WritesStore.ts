import { BaseStore } from '@core/BaseStore'

interface State {
  /** By account, endpoint and subject. */
  readonly running: ReadonlyMap<string, symbol>
}

/** The writes that wait for an answer, also those of pages that the user has left, and those from before a log-out. */
class Store extends BaseStore<State> {
  constructor() {
    super({ running: new Map() })
  }

  /** Returns a function that ends the write. Returns undefined if one with the same key is running. */
  begin(key: string): (() => void) | undefined {
    const { running } = this.getState()
    if (running.has(key)) return undefined
    const write = Symbol(key)
    this.setState({ running: new Map([...running, [key, write]]) })
    return () => {
      const others = [...this.getState().running].filter(([, other]) => other !== write)
      this.setState({ running: new Map(others) })
    }
  }
}

export const WritesStore = new Store()

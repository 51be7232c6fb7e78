import { BaseStore } from '@core/BaseStore'

class Store extends BaseStore<{ regions: readonly HTMLElement[] }> {
  readonly add = (region: HTMLElement | null) => {
    if (!region) return
    this.setState({ regions: [...this.getState().regions, region] })
    return () => this.setState({ regions: this.getState().regions.filter(other => other !== region) })
  }
}

/** The regions of the open dialogs, the topmost last. */
export const MessageRegions = new Store({ regions: [] })

/**
 * Every modal dialog has one. What lies outside the topmost dialog is under its veil, cannot be tapped and is not spoken, so
 * messages show inside it. The region is there before them, or screen readers would miss the first.
 */
export function MessageRegion() {
  return <div ref={MessageRegions.add} aria-live="polite" />
}

import { BaseStore } from '@core/BaseStore'
import styles from './Message.module.css'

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
 * Where messages show. Every modal dialog has one, because what is outside the topmost dialog is covered, cannot be
 * tapped and is not read aloud. It is rendered before the first message, or screen readers would miss that one.
 */
export function MessageRegion() {
  return <div ref={MessageRegions.add} className={styles['dialog-region']} aria-live="polite" />
}

import { BaseStore } from '@core/BaseStore'

class Store extends BaseStore<{ message: string }> {
  #timer: ReturnType<typeof setTimeout> | undefined

  readonly show = (message: string, ms: number) => {
    if (message === this.getState().message) return
    clearTimeout(this.#timer)
    this.#timer = setTimeout(this.hide, ms)
    this.setState({ message })
  }

  readonly hide = () => {
    clearTimeout(this.#timer)
    this.setState({ message: '' })
  }
}

export const MessageStore = new Store({ message: '' })

/** Shows a short message about the last tap, such as "copied". A new one replaces it. */
export function openMessage(message: string, ms = 1000): void {
  MessageStore.show(message, ms)
}

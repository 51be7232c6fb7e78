import { BaseStore } from '@core/BaseStore'
import { type Notification, NotificationActions } from './NotificationActions'

class Store extends BaseStore<{ notification: Notification | null }> {
  constructor() {
    super({ notification: null })
    for (const action of Object.values(NotificationActions)) {
      this.follow(action, notification => this.setState({ notification }))
    }
  }
}

/** Holds the last message only. `Toaster` listens for it: a message without a listener is not shown later. */
export const NotificationStore = new Store()

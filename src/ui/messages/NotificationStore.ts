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

/** The last message alone. Whoever shows messages listens; what nobody hears is lost. */
export const NotificationStore = new Store()

import { type Level, type Notification, NotificationActions } from './NotificationActions'

/** Shows a notice, by default until the user closes it. Returns a function that removes it. */
export function openNotice(level: Level, notice: Omit<Notification, 'level' | 'until'>): () => void {
  let end = () => {}
  const until = new Promise<void>(resolve => {
    end = resolve
  })
  NotificationActions[level]({ ...notice, until })
  return end
}

import { type Dispatch, dispatcher } from '@core/dispatcher'

export type Level = 'success' | 'error' | 'warning' | 'info'

export interface Notification {
  /** In the user's language. Only the formatting of `html` shows. */
  message: string | { readonly html: string }
  /** A second line, such as the amount that the message is about. */
  detail?: string
  level: Level
  /** Seconds until the notice disappears; 0 keeps it until the user closes it. Default: 10, or 0 with `until`. */
  autoDismiss?: number
  /** Removes the notice when it settles. */
  until?: Promise<unknown>
  /** Called when the user closes the notice. */
  onClose?(): void
  /** False for a notice that says why buttons are busy: the user cannot close it. */
  closable?: false
}

type Content = string | Omit<Notification, 'level'>

const tell = (level: Level) =>
  dispatcher.asyncAction((dispatch: Dispatch<Notification>, content: Content) =>
    dispatch({ ...(typeof content === 'string' ? { message: content } : content), level }),
  )

/** Shows a notice over the current page. */
export const NotificationActions = {
  addNotification: dispatcher.action<Notification>(),
  success: tell('success'),
  error: tell('error'),
  warning: tell('warning'),
  info: tell('info'),
}

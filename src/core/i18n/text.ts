import { IntlStore } from './IntlStore'
import type { TextKey, Values } from './keys'

/** The text in the present language. Values go in as they are. */
export function text<Key extends TextKey>(key: Key, ...values: Values<Key>): string {
  return IntlStore.getState().text(key, ...values)
}

/** For `SafeHtml`: values are escaped. */
export function markup<Key extends TextKey>(key: Key, ...values: Values<Key>): string {
  return IntlStore.getState().markup(key, ...values)
}

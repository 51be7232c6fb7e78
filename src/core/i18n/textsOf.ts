import { useStore } from '../useStore'
import { IntlStore } from './IntlStore'
import type { ReadText, TextsOf } from './keys'
import { addTable } from './tablesInUse'
import type { TextTable } from './textTable'

interface Reader<Text> {
  /** The text in the current language, with its values as they are. */
  readonly text: Text
  /** For `SafeHtml`: values are escaped. */
  readonly markup: Text
  /** `text` for a component, which renders again when the language changes. */
  readonly useText: () => Text
}

/** The functions that read the common texts and those of these tables. */
export function textsOf<const Tables extends readonly TextTable[]>(
  ...tables: Tables
): Reader<ReadText<TextsOf<Tables>>> {
  for (const table of tables) addTable(table)
  return {
    text: (key, ...values) => IntlStore.getState().text(key, ...values),
    markup: (key, ...values) => IntlStore.getState().markup(key, ...values),
    useText: () => useStore(IntlStore, state => state.text),
  }
}

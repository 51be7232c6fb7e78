import { textsOf } from './textsOf'

/** `text` for a component, which renders again when the language changes. */
export const { useText } = textsOf()

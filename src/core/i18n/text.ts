import { textsOf } from './textsOf'

/** Reads the texts that every screen may use. A screen with texts of its own has a `text.ts` of its own. */
export const { text, markup } = textsOf()

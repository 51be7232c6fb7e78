import { plainText } from '@core/i18n/plainText'
import { type Schema, textual } from '@core/schema'
import * as v from 'valibot'

/** Schema of data that are a text for the user. The services write texts as markup, with `&#39;` for an apostrophe. */
export const sentence: Schema<string> = v.pipe(v.fallback(textual, ''), v.transform(plainText))

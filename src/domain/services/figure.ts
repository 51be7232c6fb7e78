import { textual } from '@core/schema'
import * as v from 'valibot'

/** Schema of a number that shows as the services write it. "" where there is none, and for zero. */
export const figure = v.pipe(
  v.nullish(textual, ''),
  v.transform(value => (Number(value) === 0 ? '' : value)),
)

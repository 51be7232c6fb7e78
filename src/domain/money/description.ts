import { matching } from '@core/schema'
import * as v from 'valibot'

// Untrusted: any account can issue an asset and describe it.
const textOrNone = v.fallback(v.optional(v.string()), undefined)
const description = v.object({ main: textOrNone, short_name: textOrNone })
export type AssetDescription = Readonly<v.InferOutput<typeof description>>

/** Reads an asset's description: plain text, or by convention a JSON object with the text under `main`. */
export function parseDescription(text: string): AssetDescription {
  try {
    return matching(description, JSON.parse(text))[0] ?? { main: text }
  } catch {
    return { main: text }
  }
}

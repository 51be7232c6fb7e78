import { matching } from '@core/schema'
import * as v from 'valibot'

// Written by the issuer of the asset, who may be anybody: treat it as untrusted.
const textOrNone = v.fallback(v.optional(v.string()), undefined)
const description = v.object({ main: textOrNone, short_name: textOrNone })
export type AssetDescription = Readonly<v.InferOutput<typeof description>>

/** An asset's description is free text, or by convention a JSON object with the text under `main`. */
export function parseDescription(text: string): AssetDescription {
  try {
    return matching(description, JSON.parse(text))[0] ?? { main: text }
  } catch {
    return { main: text }
  }
}

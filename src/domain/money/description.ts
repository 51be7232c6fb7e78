import { fieldsOf } from '@core/fieldsOf'

export interface AssetDescription {
  readonly main?: string | undefined
  readonly short_name?: string | undefined
}

/** An asset's description is free text, or by convention a JSON object with the text under `main`. */
export function parseDescription(text: string): AssetDescription {
  try {
    const parsed: unknown = JSON.parse(text)
    if (typeof parsed === 'object' && parsed !== null) {
      const { main, short_name } = fieldsOf(parsed)
      return { main: textIn(main), short_name: textIn(short_name) }
    }
  } catch {
    // plain words
  }
  return { main: text }
}

/** Anybody can issue an asset and write there what he likes. */
function textIn(value: unknown): string | undefined {
  return typeof value === 'string' ? value : undefined
}

export interface AssetDescription {
  readonly main?: string | undefined
  readonly short_name?: string | undefined
}

/** An asset's description is free text, or by convention a JSON object with the text under `main`. */
export function parseDescription(text: string): AssetDescription {
  try {
    const parsed: unknown = JSON.parse(text)
    if (typeof parsed === 'object' && parsed !== null) {
      return { main: textOf(parsed, 'main'), short_name: textOf(parsed, 'short_name') }
    }
  } catch {
    // plain words
  }
  return { main: text }
}

/** Anybody can issue an asset and write there what he likes. */
function textOf(fields: object, name: string): string | undefined {
  const value: unknown = Reflect.get(fields, name)
  return typeof value === 'string' ? value : undefined
}

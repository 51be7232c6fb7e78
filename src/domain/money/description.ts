export interface AssetDescription {
  readonly main?: string
  readonly short_name?: string
}

/** An asset's description is free text, or by convention a JSON object with the text under `main`. */
export function parseDescription(text: string): AssetDescription {
  try {
    const parsed: unknown = JSON.parse(text)
    if (parsed && typeof parsed === 'object') return parsed
  } catch {
    // plain words
  }
  return { main: text }
}

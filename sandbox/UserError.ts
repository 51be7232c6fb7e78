import type { Language, Text } from './language.ts'

/** An error for the user of the app. A plain string is for its developers, in English only. */
export class UserError extends Error {
  readonly #text: string | Text

  constructor(text: string | Text) {
    super(typeof text === 'string' ? text : text.en)
    this.#text = text
  }

  in(language: Language): string {
    return typeof this.#text === 'string' ? this.#text : this.#text[language]
  }
}

export function errorText(error: unknown, language: Language): string {
  if (error instanceof UserError) return error.in(language)
  return error instanceof Error ? error.message : String(error)
}

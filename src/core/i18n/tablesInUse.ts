import type { Locale } from './locales'
import { common } from './texts/common'
import type { TextTable } from './textTable'

/** The texts of one language, and the number of tables that they come from. */
export interface LoadedTexts {
  readonly code: Locale
  readonly texts: ReadonlyMap<string, string>
  readonly tables: number
}

const tables = new Set<TextTable>([common])
const chinese = new Map(Object.entries<string>(common.chinese))

/** Adds the table of code that has just loaded. Its Chinese texts can be read at once. */
export function addTable(table: TextTable): void {
  tables.add(table)
  for (const [key, text] of Object.entries(table.chinese)) chinese.set(key, text)
}

/** Returns the Chinese text. It also stands in for one that has not arrived in the current language. */
export function chineseText(key: string): string {
  return chinese.get(key) ?? ''
}

/** Whether all tables in use are among the loaded ones. */
export function isComplete({ code, tables: count }: LoadedTexts): boolean {
  return code === 'zh' || count === tables.size
}

/** Loads all tables in use, including those that are added during the loading. */
export async function loadTexts(code: Locale): Promise<LoadedTexts> {
  const count = tables.size
  const loaded = await Promise.all([...tables].map(table => table.load(code)))
  if (count !== tables.size) return loadTexts(code)
  return { code, texts: new Map(loaded.flatMap(texts => Object.entries(texts))), tables: count }
}

import { apiConfig } from '@core/config'
import { textual } from '@core/schema'
import type { Endpoint } from '@domain/services/requests/Endpoint'
import * as v from 'valibot'

const article = v.object({ publishDate: v.nullish(textual, ''), description: v.nullish(v.string(), '') })
type Article = v.InferOutput<typeof article>

/** The text of an announcement. Null where the services have none. */
export function articleOf(id: string): Endpoint<Article | null> {
  return { path: [apiConfig.articleDetail, id], data: v.nullish(article, null) }
}

/** Plain text between blank lines. */
export function paragraphsOf(description: string): readonly string[] {
  return description.split(/\s*\n\s*\n\s*/).filter(paragraph => paragraph !== '')
}

import { apiConfig } from '@core/config'
import type { Endpoint } from '@domain/services/requests/Endpoint'
import { shownTime } from '@domain/services/serviceTime'
import * as v from 'valibot'

const article = v.object({ publishDate: shownTime, description: v.nullish(v.string(), '') })
type Article = v.InferOutput<typeof article>

/** The text of an announcement. Null where the services have none. */
export function articleOf(id: string): Endpoint<Article | null> {
  return { path: [apiConfig.articleDetail, id], data: v.nullish(article, null) }
}

/** Plain text between blank lines. */
export function paragraphsOf(description: string): readonly string[] {
  return description.split(/\s*\n\s*\n\s*/).filter(paragraph => paragraph !== '')
}

import { Article } from './Article'
import { Screen } from './Screen'

/** A page to read. */
export function ArticlePage({ paragraphs }: { paragraphs: readonly string[] }) {
  return (
    <Screen>
      <Article paragraphs={paragraphs} />
    </Screen>
  )
}

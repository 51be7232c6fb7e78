import type { ReactNode } from 'react'
import styles from './Article.module.css'

interface ArticleProps {
  header?: ReactNode
  paragraphs: readonly string[]
}

/** A text in paragraphs. */
export function Article({ header, paragraphs }: ArticleProps) {
  return (
    <article className={styles['article']}>
      {header}
      {[...paragraphs.entries()].map(([index, paragraph]) => (
        <p key={index}>{paragraph}</p>
      ))}
    </article>
  )
}

import { Link } from 'react-router'
import styles from './OtherWay.module.css'

interface OtherWayProps {
  question: string
  answer: string
  to: string
}

/** For those who came to the wrong one of login and registration. */
export function OtherWay({ question, answer, to }: OtherWayProps) {
  return (
    <p className={styles['way']}>
      {question}
      <Link className="text-button" to={to}>
        {answer}
      </Link>
    </p>
  )
}

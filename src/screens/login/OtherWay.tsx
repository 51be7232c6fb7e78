import { Link, useLocation } from 'react-router'
import styles from './OtherWay.module.css'

interface OtherWayProps {
  question: string
  answer: string
  to: string
}

/** Links login and registration to each other, and passes on the address to return to. */
export function OtherWay({ question, answer, to }: OtherWayProps) {
  const { state } = useLocation()
  return (
    <p className={styles['way']}>
      {question}
      <Link className="text-button" to={to} state={state}>
        {answer}
      </Link>
    </p>
  )
}

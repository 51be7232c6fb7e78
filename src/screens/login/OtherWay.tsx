import { Link, useLocation } from 'react-router'
import styles from './OtherWay.module.css'

interface OtherWayProps {
  question: string
  answer: string
  to: string
}

/** For those who came to the wrong one of login and registration. The way back to where they came from goes with them. */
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

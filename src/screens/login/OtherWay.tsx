import { Link } from 'react-router'
import type { LoginState } from './loginState'
import styles from './OtherWay.module.css'

interface OtherWayProps {
  question: string
  answer: string
  to: string
  state: LoginState
}

/** Links login and registration to each other. */
export function OtherWay({ question, answer, to, state }: OtherWayProps) {
  return (
    <p className={styles['way']}>
      {question}
      <Link className="text-button" to={to} state={state}>
        {answer}
      </Link>
    </p>
  )
}

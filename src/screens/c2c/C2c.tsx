import { Screen } from '@ui/Screen'
import { SwipeTabs } from '@ui/SwipeTabs'
import { ClipboardList } from 'lucide-react'
import { useState } from 'react'
import { Link } from 'react-router'
import styles from './C2c.module.css'
import { C2cForm } from './C2cForm'
import { useText } from './text'

/** A sketch of trading from person to person. Its figures are fixed, and its buttons do nothing yet. */
export default function C2c() {
  const text = useText()
  const [open, setOpen] = useState(0)
  return (
    <Screen flush className={styles['page']}>
      <Link className={`icon-button ${styles['records']}`} to="/records" aria-label={text('webapp.c2c.records')}>
        <ClipboardList className="icon" />
      </Link>
      <SwipeTabs tabs={[text('webapp.c2c.buy'), text('webapp.c2c.sell')]} open={open} onOpen={setOpen}>
        <C2cForm key={open} side={open === 0 ? 'buy' : 'sell'} />
      </SwipeTabs>
    </Screen>
  )
}

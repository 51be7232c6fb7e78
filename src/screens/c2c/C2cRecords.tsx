import { Empty } from '@ui/Empty'
import { Screen } from '@ui/Screen'
import { SwipeTabs } from '@ui/SwipeTabs'
import { useGoBack } from '@ui/useGoBack'
import { ChevronLeft } from 'lucide-react'
import { useState } from 'react'
import styles from './C2c.module.css'
import { useText } from './text'

/** The orders of the sketch: there are none. */
export default function C2cRecords() {
  const text = useText()
  const goBack = useGoBack()
  const [open, setOpen] = useState(0)
  return (
    <>
      <header className="navigation-bar" data-ground="ink">
        <button type="button" className="icon-button" aria-label={text('app.back')} onClick={goBack}>
          <ChevronLeft className="icon" />
        </button>
        <h1>{text('webapp.c2c.transOrder')}</h1>
      </header>
      <Screen flush className={styles['page']}>
        <SwipeTabs tabs={[text('webapp.c2c.undone'), text('webapp.c2c.completed')]} open={open} onOpen={setOpen}>
          {open === 0 ? <Empty /> : <p className={styles['completed']}>{text('webapp.c2c.allCompleted')}</p>}
        </SwipeTabs>
      </Screen>
    </>
  )
}

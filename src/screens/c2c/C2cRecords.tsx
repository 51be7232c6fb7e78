import { BackBar } from '@ui/BackBar'
import { Empty } from '@ui/Empty'
import { Screen } from '@ui/Screen'
import { SwipeTabs } from '@ui/SwipeTabs'
import { useState } from 'react'
import styles from './C2c.module.css'
import { useText } from './text'

/** The orders of the sketch: there are none. */
export default function C2cRecords() {
  const text = useText()
  const [open, setOpen] = useState(0)
  return (
    <>
      <BackBar title={text('webapp.c2c.transOrder')} />
      <Screen flush className={styles['page']}>
        <SwipeTabs tabs={[text('webapp.c2c.undone'), text('webapp.c2c.completed')]} open={open} onOpen={setOpen}>
          {open === 0 ? <Empty /> : <p className={styles['completed']}>{text('webapp.c2c.allCompleted')}</p>}
        </SwipeTabs>
      </Screen>
    </>
  )
}

import { PagedRecordList } from '@domain/products/PagedRecordList'
import { PAGE_SIZE } from '@domain/products/recordPage'
import { RecordRow } from '@ui/RecordRow'
import { Screen } from '@ui/Screen'
import { SwipeTabs } from '@ui/SwipeTabs'
import { useState } from 'react'
import { earnings } from './earnings'
import { useText } from './text'

/** What the user has earned, in a list for each kind. */
export default function MyIncome({ account: btsAccount }: { account: string }) {
  const text = useText()
  const [open, setOpen] = useState(0)
  return (
    <Screen flush>
      <SwipeTabs tabs={earnings.map(({ tab }) => text(tab))} open={open} onOpen={setOpen}>
        {earnings.slice(open, open + 1).map(({ tab, type, endpoint }) => (
          <PagedRecordList
            key={tab}
            endpoint={endpoint}
            query={pageNum => ({ btsAccount, pageNum, pageSize: PAGE_SIZE })}
            row={cells =>
              cells.length > 0 && (
                <RecordRow
                  entries={[...(type ? [[type, text(tab)] as const] : []), ...cells].map(
                    ([label, value, kind], index) => ({
                      label: text(label),
                      value,
                      leads: index < 2,
                      isAmount: kind === 'amount',
                    }),
                  )}
                />
              )
            }
          />
        ))}
      </SwipeTabs>
    </Screen>
  )
}

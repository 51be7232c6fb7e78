import { Menu } from '@base-ui/react/menu'
import { useText } from '@core/i18n/useText'
import { Check, ChevronDown, Trash2 } from 'lucide-react'
import { useId, useState } from 'react'
import { LoadingMark } from '../LoadingMark'
import fieldStyles from './Field.module.css'
import styles from './XNSelect.module.css'

interface Item {
  text: string
  value: string
}

interface XNSelectProps {
  label: string
  /** The chosen value. Shows the text of its item, or the value itself if no item has it. */
  value: string
  data: readonly Item[]
  /** Also called for the chosen item. */
  onChoose?(item: Item): void
  /** The last choice is being applied: nothing else can be chosen. */
  busy?: boolean
  /** Each item has a button to delete it. The list stays open, and its owner removes the item from `data`. */
  isDelete?: boolean
  onDeleteItem?(item: Item, index: number): void
}

/** A choice whose items can be deleted in the list. For all others take `Select`. */
export function XNSelect({
  label,
  value,
  data,
  onChoose,
  busy = false,
  isDelete = false,
  onDeleteItem,
}: XNSelectProps) {
  const text = useText()
  const id = useId()
  const [open, setOpen] = useState(false)
  if (busy && open) setOpen(false)
  return (
    <div className={fieldStyles['field']}>
      <span className={`words ${fieldStyles['label']}`} id={id}>
        {label}
      </span>
      <Menu.Root modal={false} disabled={busy} open={open} onOpenChange={setOpen}>
        <Menu.Trigger
          className={`select-input ${fieldStyles['box']} ${styles['trigger']}`}
          aria-labelledby={`${id} ${id}-value`}
          aria-busy={busy}
        >
          <span id={`${id}-value`}>{data.find(item => item.value === value)?.text ?? value}</span>
          {busy ? <LoadingMark /> : <ChevronDown className="icon" />}
        </Menu.Trigger>
        <Menu.Portal>
          <Menu.Positioner className={styles['place']} sideOffset={4}>
            <Menu.Popup className={`select-input-popup ${styles['list']}`} aria-labelledby={id}>
              <Menu.RadioGroup value={value}>
                {data.map((item, index) => (
                  <div key={item.value} className={styles['row']}>
                    <Menu.RadioItem
                      value={item.value}
                      className={styles['item']}
                      closeOnClick
                      onClick={() => onChoose?.(item)}
                    >
                      <span>{item.text}</span>
                      <Menu.RadioItemIndicator render={<Check className="icon" />} />
                    </Menu.RadioItem>
                    {isDelete && (
                      <Menu.Item
                        className={`icon-button ${styles['delete']}`}
                        closeOnClick={false}
                        aria-label={text('app.delete_item', { name: item.text })}
                        onClick={() => onDeleteItem?.(item, index)}
                      >
                        <Trash2 className="icon" />
                      </Menu.Item>
                    )}
                  </div>
                ))}
              </Menu.RadioGroup>
            </Menu.Popup>
          </Menu.Positioner>
        </Menu.Portal>
      </Menu.Root>
    </div>
  )
}

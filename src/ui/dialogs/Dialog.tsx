import { useText } from '@core/i18n/useText'
import { X } from 'lucide-react'
import {
  type ReactNode,
  type SyntheticEvent,
  useEffect,
  useEffectEvent,
  useId,
  useLayoutEffect,
  useRef,
  useState,
} from 'react'
import { createPortal } from 'react-dom'
import { Form } from '../fields/Form'
import { FormBusy } from '../fields/FormBusy'
import { FormTried } from '../fields/FormTried'
import { ignoreHeldKey } from '../ignoreHeldKey'
import { ignoreTaps } from '../ignoreTaps'
import { MessageRegion } from '../messages/MessageRegion'
import styles from './Dialog.module.css'

interface Content {
  title?: string | undefined
  /** Title for screen readers, if the dialog shows none. */
  label?: string
  children?: ReactNode
  /** A sheet from below for money, passwords and secrets; in the middle a notice or a plain question. */
  look?: 'sheet' | 'centred'
  /** The user asks to close, by key or back gesture, close button, tap outside or a change of the address. Without it only the owner closes. */
  onClose?: (() => void) | undefined
  /** The address changes. Default: `onClose`. */
  onLeave?: (() => void) | undefined
  /** A tap outside asks to close, too. */
  outsideClose?: boolean
  /** Default: only sheets have one. */
  showCloseButton?: boolean
  /** The content is a form: its submit button and the enter key end here. */
  onSubmit?: (() => void) | undefined
  /** The form's task is running: its fields take no input. */
  busy?: boolean
  role?: 'dialog' | 'alertdialog'
  /** Minimum height in rem. */
  height?: number | undefined
  className?: string | undefined
}

/**
 * A modal dialog. It closes when its owner clears `open`, never by itself. Its content lives only while it is open, so that
 * nothing typed stays behind. `autoFocus` on a control gives it the focus.
 */
export function Dialog({ open, ...content }: Content & { open: boolean }) {
  return open && <Placed {...content} />
}

/** Renders the dialog outside its parent, whose form, colours and text styles must not apply. */
function Placed(content: Content) {
  const [parent, setParent] = useState<Element>()
  // Not during rendering: a dialog that opens with the frame would find the loading page, which is about to be removed.
  useLayoutEffect(() => setParent(document.querySelector('.app') ?? document.body), [])
  return parent && createPortal(<Layer {...content} />, parent)
}

function Layer({
  title,
  label,
  children,
  look = 'sheet',
  onClose,
  onLeave = onClose,
  outsideClose = false,
  showCloseButton = look === 'sheet',
  onSubmit,
  busy,
  role = 'dialog',
  height,
  className = '',
}: Content) {
  const text = useText()
  const id = useId()
  const layer = useRef<HTMLDialogElement>(null)
  const pressedOutside = useRef(false)
  const [shown, setShown] = useState(false)

  useLayoutEffect(() => {
    const dialog = layer.current
    dialog?.showModal()
    // Only now can the content take the focus.
    setShown(true)
    return () => {
      // Closing, not removing, returns the focus to where it was.
      dialog?.close()
      // The second tap of a double tap would reach what the dialog has covered.
      ignoreTaps('page')
    }
  }, [])

  useLayoutEffect(() => {
    if (shown && layer.current) showStart(layer.current)
  }, [shown])

  // A navigation closes the dialog of the previous page.
  const leave = useEffectEvent(() => onLeave?.())
  useEffect(() => {
    addEventListener('popstate', leave)
    return () => removeEventListener('popstate', leave)
  }, [])

  const cancel = (event: SyntheticEvent) => {
    // File inputs have a `cancel` event too, which bubbles.
    if (event.target !== event.currentTarget) return
    event.preventDefault()
    onClose?.()
  }
  // Browsers close the dialog at the second escape key or back gesture in a row, whatever `cancel` does.
  const reopen = () => {
    if (!layer.current || layer.current.open) return
    layer.current.showModal()
    onClose?.()
  }
  const heading = title && (
    <h2 id={id} className={`words ${styles['title']}`}>
      {title}
    </h2>
  )
  const content = (
    <>
      {look === 'sheet' ? (
        <header>
          {heading}
          {onClose && showCloseButton && (
            <button
              type="button"
              className={`modal-close icon-button ${styles['close']}`}
              aria-label={text('app.close')}
              onClick={onClose}
            >
              <X className="icon" />
            </button>
          )}
        </header>
      ) : (
        heading
      )}
      {children}
    </>
  )
  const box = {
    id: title ? undefined : id,
    className: `modal-dialog ${look === 'sheet' ? styles['sheet'] : `popup-window ${styles['dialog']}`} ${className}`,
    // Windows of phones held sideways are lower than some dialogs want to be.
    style: { minHeight: height && `min(${height} * var(--height-unit), 50dvh)` },
  }
  return (
    <dialog
      ref={layer}
      className={`modal ${styles['veil']}`}
      data-ground="paper"
      role={role}
      aria-label={label}
      aria-labelledby={label ? undefined : id}
      onKeyDown={ignoreHeldKey}
      onCancel={cancel}
      onClose={reopen}
      // A press that begins inside and ends outside selects text.
      onPointerDown={event => {
        pressedOutside.current = event.target === event.currentTarget
      }}
      onClick={event => {
        if (outsideClose && pressedOutside.current && event.target === event.currentTarget) onClose?.()
      }}
    >
      {shown &&
        (onSubmit ? (
          <Form {...box} busy={busy} onSubmit={onSubmit}>
            {content}
          </Form>
        ) : (
          <section {...box}>
            <FormBusy value={false}>
              <FormTried value={false}>{content}</FormTried>
            </FormBusy>
          </section>
        ))}
      <MessageRegion />
    </dialog>
  )
}

/**
 * Moves the focus from a button below the visible part to the box itself. Otherwise the dialog would open at its end, and the
 * enter key would confirm what the user has not seen.
 */
function showStart(layer: HTMLElement): void {
  const { activeElement } = document
  const box = layer.firstElementChild
  if (!(box instanceof HTMLElement && activeElement instanceof HTMLButtonElement)) return
  // Some browsers have scrolled to the button by now, others do so when they draw.
  box.scrollTop = 0
  if (activeElement.getBoundingClientRect().bottom <= box.getBoundingClientRect().bottom) return
  box.tabIndex = -1
  // Screen readers speak the same as with the button.
  const words = activeElement.getAttribute('aria-describedby')
  if (words) box.setAttribute('aria-describedby', words)
  box.focus({ preventScroll: true })
}

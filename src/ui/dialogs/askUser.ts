import { BaseStore } from '@core/BaseStore'
import { type Dispatch, dispatcher } from '@core/dispatcher'

interface State {
  readonly show: boolean
  readonly title: string
  readonly msg: string
  /** What the user loses by agreeing. It has a line of its own, and the button warns. */
  readonly losing: string | undefined
  /** Minimum height in rem. */
  readonly height: number
  readonly showCancelButton: boolean
  readonly onOK: (() => void) | undefined
  readonly onCancel: (() => void) | undefined
}

const closed: State = {
  show: false,
  title: '',
  msg: '',
  losing: undefined,
  height: 4,
  showCancelButton: true,
  onOK: undefined,
  onCancel: undefined,
}

/** One dialog serves the whole app. A new question takes the place of the one that shows, whose callbacks never run. */
export const ConfirmActions = {
  show: dispatcher.asyncAction(
    (
      dispatch: Dispatch<State>,
      title: string,
      msg: string,
      onOK?: () => void,
      onCancel?: () => void,
      height?: number,
      nocancel = false,
      losing?: string,
    ) =>
      dispatch({
        show: true,
        title,
        msg,
        losing,
        height: height || closed.height,
        showCancelButton: !nocancel,
        onOK,
        onCancel,
      }),
  ),
  reset: dispatcher.action(),
}

class Store extends BaseStore<State> {
  constructor() {
    super(closed)
    this.follow(ConfirmActions.show, question => this.setState(question))
    this.follow(ConfirmActions.reset, () => this.setState(closed))
  }
}

export const ConfirmStore = new Store()

/** Closes the dialog first, so that the answer may ask the next question. */
export function answerQuestion(answer: 'onOK' | 'onCancel'): void {
  const then = ConfirmStore.getState()[answer]
  ConfirmActions.reset()
  then?.()
}

/** Shows a message that the user can only confirm. `height`: least height in rem. */
export function tellUser(
  title: string,
  message: string,
  { onOK, height }: { readonly onOK?: (() => void) | undefined; readonly height?: number } = {},
): void {
  const nocancel = true
  ConfirmActions.show(title, message, onOK, undefined, height, nocancel)
}

/** Resolves to false when the user declines or another question takes the dialog. */
export function askUser(title: string, message: string, losing?: string): Promise<boolean> {
  return new Promise(resolve => {
    const agree = () => resolve(true)
    ConfirmActions.show(title, message, agree, () => resolve(false), undefined, false, losing)
    const stop = ConfirmStore.listen(({ onOK }) => {
      if (onOK === agree) return
      stop()
      // The dialog closes before it answers: a confirmation may still follow.
      queueMicrotask(() => resolve(false))
    })
  })
}

import { BaseStore } from '@core/BaseStore'
import { ConfirmActions } from './ConfirmActions'

interface State {
  show: boolean
  title: string
  msg: string
  /** Least height in rem. */
  height: number
  showCancelButton: boolean
  onOK: (() => void) | undefined
  onCancel: (() => void) | undefined
}

const closed: State = {
  show: false,
  title: '',
  msg: '',
  height: 4,
  showCancelButton: true,
  onOK: undefined,
  onCancel: undefined,
}

class Store extends BaseStore<State> {
  constructor() {
    super(closed)
    this.follow(ConfirmActions.show, ({ title, msg, onok, oncancel, height, nocancel }) =>
      this.setState({
        show: true,
        title,
        msg,
        height: height || closed.height,
        showCancelButton: !nocancel,
        onOK: onok,
        onCancel: oncancel,
      }),
    )
    this.follow(ConfirmActions.reset, () => this.setState(closed))
  }
}

export const ConfirmStore = new Store()

import { altObj, type Dispatch } from '@core/dispatcher'

export interface Question {
  title: string
  msg: string
  onok: (() => void) | undefined
  oncancel: (() => void) | undefined
  height: number | undefined
  nocancel: boolean | undefined
}

/** One dialog serves the whole app. A new question takes the place of the one that shows, whose callbacks never run. */
export const ConfirmActions = {
  show: altObj.asyncAction(
    (
      dispatch: Dispatch<Question>,
      title: string,
      msg: string,
      onok?: () => void,
      oncancel?: () => void,
      height?: number,
      nocancel?: boolean,
    ) => dispatch({ title, msg, onok, oncancel, height, nocancel }),
  ),
  reset: altObj.action(),
}

import { notifyError } from '@ui/messages/notifyError'
import { Component, type ReactNode } from 'react'
import { useLocation } from 'react-router'

interface DialogBoundaryProps {
  children: ReactNode
  /** Called when the dialog has failed, to end what waits for its answer. */
  onFailed?(): void
}

/** Catches the errors of a dialog, so that the frame stays. Renders the dialog again after the next navigation. */
export function DialogBoundary(props: DialogBoundaryProps) {
  return <Boundary {...props} address={useLocation().key} />
}

class Boundary extends Component<DialogBoundaryProps & { address: string }, { hasFailed: boolean }> {
  override state = { hasFailed: false }

  static getDerivedStateFromError() {
    return { hasFailed: true }
  }

  override componentDidCatch(error: unknown): void {
    notifyError(error)
    this.props.onFailed?.()
  }

  override componentDidUpdate({ address }: { address: string }): void {
    if (this.state.hasFailed && address !== this.props.address) this.setState({ hasFailed: false })
  }

  override render() {
    return this.state.hasFailed ? null : this.props.children
  }
}

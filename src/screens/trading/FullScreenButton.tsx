import { Maximize, Minimize } from 'lucide-react'
import { type RefObject, useSyncExternalStore } from 'react'
import { useText } from './text'

function follow(listener: () => void) {
  document.addEventListener('fullscreenchange', listener)
  return () => document.removeEventListener('fullscreenchange', listener)
}

/** Shows an element on the whole screen, where the web view can do so. */
export function FullScreenButton({ area }: { area: RefObject<HTMLElement | null> }) {
  const text = useText()
  const isFull = useSyncExternalStore(follow, () => document.fullscreenElement !== null)
  if (!document.fullscreenEnabled) return null
  const Icon = isFull ? Minimize : Maximize
  return (
    <button
      type="button"
      className="icon-button"
      aria-label={text(isFull ? 'exchange.full_screen_end' : 'exchange.full_screen')}
      onClick={() => void (isFull ? document.exitFullscreen() : area.current?.requestFullscreen())}
    >
      <Icon className="icon" />
    </button>
  )
}

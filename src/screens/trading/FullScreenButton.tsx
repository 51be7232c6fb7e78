import { Maximize, Minimize } from 'lucide-react'
import { useEffect, useSyncExternalStore } from 'react'
import { useText } from './text'

function follow(listener: () => void) {
  document.addEventListener('fullscreenchange', listener)
  return () => document.removeEventListener('fullscreenchange', listener)
}

// iPhones have none of this API.
const isFullScreen = () => Boolean(document.fullscreenElement)
const endFullScreen = () => void (isFullScreen() && document.exitFullscreen())

/**
 * Shows the app on the whole screen, where the web view can do so, until the button unmounts. The style of the page decides
 * what fills it. A single element would hide the messages.
 */
export function FullScreenButton() {
  const text = useText()
  const isFull = useSyncExternalStore(follow, isFullScreen)
  useEffect(() => endFullScreen, [])
  if (!document.fullscreenEnabled) return null
  const Icon = isFull ? Minimize : Maximize
  return (
    <button
      type="button"
      className="icon-button"
      aria-label={text(isFull ? 'exchange.full_screen_end' : 'exchange.full_screen')}
      onClick={() => (isFull ? endFullScreen() : void document.documentElement.requestFullscreen())}
    >
      <Icon className="icon" />
    </button>
  )
}

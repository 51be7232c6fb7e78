import { LoadAgain } from '@ui/LoadAgain'

/** Stands where something could not be loaded or drawn. */
export function ScreenFailed() {
  return (
    <main className="screen">
      <LoadAgain onRetry={() => location.reload()} />
    </main>
  )
}

import { Loading } from '@ui/Loading'

/** The app has nothing to show yet. */
export function Starting() {
  return (
    <div className="app" data-ground="ink" aria-busy="true">
      <Loading />
    </div>
  )
}

import { Loading } from '@ui/Loading'

/** Shows until the start has ended. */
export function Starting() {
  return (
    <div className="app" data-ground="ink" aria-busy="true">
      <Loading />
    </div>
  )
}

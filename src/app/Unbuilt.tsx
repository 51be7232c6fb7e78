import { Empty } from '@ui/Empty'

/** Stands where a screen is still to come. */
export function Unbuilt() {
  return (
    <main className="screen">
      <Empty />
    </main>
  )
}

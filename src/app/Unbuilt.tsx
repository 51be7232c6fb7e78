import { Empty } from '@ui/Empty'
import { Screen } from '@ui/Screen'

/** Stands where a screen is still to come. */
export function Unbuilt() {
  return (
    <Screen>
      <Empty />
    </Screen>
  )
}

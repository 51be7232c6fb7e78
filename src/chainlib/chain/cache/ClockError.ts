/** The newest block of the node is old by this device's clock: one of the two is wrong. */
export class ClockError extends Error {
  override readonly name = 'ClockError'
}

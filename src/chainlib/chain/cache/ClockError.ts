/** The node's newest block is too old: either the node has stopped or the clock of this device is wrong. */
export class ClockError extends Error {
  override readonly name = 'ClockError'
}

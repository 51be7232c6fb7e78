/** Runs a step whose failure does not stop the connection. Logs its error and returns it. */
export async function attempt(step: () => unknown): Promise<unknown> {
  try {
    await step()
    return undefined
  } catch (error) {
    console.error('A step of the connection failed', error)
    return error
  }
}

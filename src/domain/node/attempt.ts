/** Runs a step that the connection can do without. Why it failed is for the developer to read, and for the caller to judge. */
export async function attempt(step: () => unknown): Promise<unknown> {
  try {
    await step()
    return undefined
  } catch (error) {
    console.error('A step of the connection failed', error)
    return error
  }
}

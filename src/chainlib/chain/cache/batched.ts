/** Returns a function that reads one key. Calls within the same microtask are sent as one request. */
export function batched<T>(read: (keys: readonly string[]) => Promise<readonly T[]>) {
  let open: { readonly keys: string[]; readonly answers: Promise<readonly T[]> } | undefined

  return async (key: string): Promise<T | undefined> => {
    if (!open) {
      const keys: string[] = []
      const answers = Promise.resolve().then(() => {
        open = undefined
        return read(keys)
      })
      open = { keys, answers }
    }
    const position = open.keys.push(key) - 1
    return (await open.answers)[position]
  }
}

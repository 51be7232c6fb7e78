/**
 * Returns a function that reads one key. Calls within the same microtask are sent as one request, or as several with at most
 * `limit` keys each.
 */
export function batched<T>(
  read: (keys: readonly string[]) => Promise<readonly (T | Promise<T>)[]>,
  limit = Number.POSITIVE_INFINITY,
) {
  let open: { readonly keys: string[]; readonly answers: Promise<readonly (T | Promise<T>)[]> } | undefined

  return async (key: string): Promise<T | undefined> => {
    if (!open || open.keys.length === limit) {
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

/** For tests: a replacement for local storage that keeps its records in the map. */
export function memoryStorage(records: Map<string, string>) {
  return {
    getItem: (key: string) => records.get(key) ?? null,
    setItem: (key: string, value: string) => records.set(key, value),
    removeItem: (key: string) => records.delete(key),
    clear: () => records.clear(),
  }
}

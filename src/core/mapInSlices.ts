/** Time in ms after which the page gets a pause. */
const SLICE_MS = 12

/** Maps a long list in slices, so that the page can react in between. */
export async function mapInSlices<Item, Result>(
  items: Iterable<Item>,
  map: (item: Item) => Result,
): Promise<readonly Result[]> {
  const results: Result[] = []
  let paused = performance.now()
  for (const item of items) {
    results.push(map(item))
    if (performance.now() - paused < SLICE_MS) continue
    await new Promise(resolve => setTimeout(resolve))
    paused = performance.now()
  }
  return results
}

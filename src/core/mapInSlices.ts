/** How long the page may be held up, in ms. A phone takes several times as long for each item. */
const SLICE_MS = 12

/** Maps a long list, with a pause for the page whenever it has been held up for a moment. */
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

import type { Page } from '@playwright/test'

/** Every record of every database that the page's origin has, as JSON. */
export function storedRecords(page: Page): Promise<string[]> {
  return page.evaluate(async () => {
    const answer = <Result>(request: IDBRequest<Result>) =>
      new Promise<Result>((resolve, reject) => {
        request.onsuccess = () => resolve(request.result)
        request.onerror = () => reject(request.error)
      })
    const found: string[] = []
    for (const { name = '' } of await indexedDB.databases()) {
      const db = await answer(indexedDB.open(name))
      for (const store of db.objectStoreNames) {
        const records = await answer(db.transaction(store).objectStore(store).getAll())
        found.push(...records.map(record => JSON.stringify(record)))
      }
      db.close()
    }
    return found
  })
}

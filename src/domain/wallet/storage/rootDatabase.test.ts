import 'fake-indexeddb/auto'
import { expect, test, vi } from 'vitest'
import { StorageForbiddenError } from './openDatabase'
import { readProperty, writeProperties } from './rootDatabase'

test('the wallets of a chain can be read and changed after the phone has closed their database', async () => {
  const chainId = 'a'.repeat(64)
  const listen = vi.spyOn(IDBDatabase.prototype, 'addEventListener')
  const close = () => {
    for (const db of listen.mock.contexts) if (db instanceof IDBDatabase) db.close()
  }
  await writeProperties(chainId, { current_wallet: 'first' })
  close()
  await writeProperties(chainId, { current_wallet: 'second' })
  close()
  expect(await readProperty(chainId, 'current_wallet', undefined)).toBe('second')
})

test('an iPhone in Lockdown Mode, which has no databases, counts as one that forbids them', async () => {
  const { indexedDB } = globalThis
  Reflect.deleteProperty(globalThis, 'indexedDB')
  const reading = readProperty('b'.repeat(64), 'current_wallet', undefined)
  globalThis.indexedDB = indexedDB
  await expect(reading).rejects.toThrow(StorageForbiddenError)
})

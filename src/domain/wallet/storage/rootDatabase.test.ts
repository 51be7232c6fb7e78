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

test('an iPhone in Lockdown Mode has no databases, which is told where they are needed, and not by an alert', async () => {
  const { indexedDB } = globalThis
  Reflect.deleteProperty(globalThis, 'indexedDB')
  const reading = readProperty('b'.repeat(64), 'current_wallet', undefined)
  globalThis.indexedDB = indexedDB
  const error = await reading.catch(cause => cause)
  expect(error.message).toContain('浏览器不允许本应用保存数据')
  expect(error).not.toBeInstanceOf(StorageForbiddenError)
})

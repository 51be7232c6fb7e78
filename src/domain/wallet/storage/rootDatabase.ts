import type { IDBPDatabase } from 'idb'
import { needsRoom, openDatabase } from './openDatabase'

const connections = new Map<string, Promise<IDBPDatabase>>()

/** Opens the database that the wallets of a chain share. Stored wallets depend on its name, version and store. */
function connect(chainId: string): Promise<IDBPDatabase> {
  const name = `vantrix_db_${chainId.slice(0, 6)}`
  const known = connections.get(name)
  if (known) return known

  const forget = () => connections.delete(name)
  const connection = openDatabase(name, 1, {
    upgrade(db) {
      db.createObjectStore('properties', { keyPath: 'name' })
    },
    blocking() {
      forget()
      void connection.then(db => db.close())
    },
    terminated: forget,
  })
  connections.set(name, connection)
  connection.catch(forget)
  return connection
}

/** Returns the stored value, which may be undefined, or the fallback if there is no record. */
export async function readProperty<T>(chainId: string, name: string, fallback: T): Promise<T> {
  const db = await connect(chainId)
  const record = await db.get('properties', name)
  return record ? record.value : fallback
}

/** Stores all values or none. */
export async function writeProperties(chainId: string, values: Readonly<Record<string, unknown>>): Promise<void> {
  const db = await connect(chainId)
  await needsRoom(() => {
    const tx = db.transaction('properties', 'readwrite')
    return Promise.all([...Object.entries(values).map(([name, value]) => tx.store.put({ name, value })), tx.done])
  })
}

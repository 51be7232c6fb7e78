import type { IDBPDatabase } from 'idb'
import { openDatabase } from './openDatabase'

const connections = new Map<string, Promise<IDBPDatabase>>()

/** What all wallets of a chain share. Name, version and store are those of every phone that has the app. */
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

/** The fallback counts only where nothing was ever stored: what was stored may be undefined. */
export async function readProperty<T>(chainId: string, name: string, fallback: T): Promise<T> {
  const db = await connect(chainId)
  const record = await db.get('properties', name)
  return record ? record.value : fallback
}

/** All of them, or none. */
export async function writeProperties(chainId: string, values: Readonly<Record<string, unknown>>): Promise<void> {
  const db = await connect(chainId)
  const tx = db.transaction('properties', 'readwrite')
  await Promise.all([...Object.entries(values).map(([name, value]) => tx.store.put({ name, value })), tx.done])
}

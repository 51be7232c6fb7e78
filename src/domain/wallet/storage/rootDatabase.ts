import type { IDBPDatabase } from 'idb'
import { isLost, needsRoom, openDatabase, unlessLost } from './openDatabase'

const connections = new Map<string, Promise<IDBPDatabase>>()

/** Stored wallets depend on the name, version and store of the database that the wallets of a chain share. */
const databaseName = (chainId: string) => `vantrix_db_${chainId.slice(0, 6)}`

function connect(chainId: string): Promise<IDBPDatabase> {
  const name = databaseName(chainId)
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

/** Runs a task with the database, and once more with a new connection if the platform has closed the known one. */
async function withDatabase<Result>(chainId: string, task: (db: IDBPDatabase) => Promise<Result>): Promise<Result> {
  const run = async () => task(await connect(chainId))
  const forget = () => connections.delete(databaseName(chainId))
  try {
    return await run()
  } catch (error) {
    if (!isLost(error)) throw error
    forget()
    return unlessLost(run, forget)
  }
}

/** Returns the stored value, which may be undefined, or the fallback if there is no record. */
export async function readProperty<T>(chainId: string, name: string, fallback: T): Promise<T> {
  const record = await withDatabase(chainId, db => db.get('properties', name))
  return record ? record.value : fallback
}

/** Stores all values or none. */
export async function writeProperties(chainId: string, values: Readonly<Record<string, unknown>>): Promise<void> {
  await withDatabase(chainId, db =>
    needsRoom(() => {
      const tx = db.transaction('properties', 'readwrite')
      return Promise.all([...Object.entries(values).map(([name, value]) => tx.store.put({ name, value })), tx.done])
    }),
  )
}

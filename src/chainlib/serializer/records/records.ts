import { type Fields, Serializer } from '../Serializer'

/** Returns a `Serializer` for each list of fields, under the same name. */
export function records<Tables extends Readonly<Record<string, Fields>>>(
  tables: Tables,
): { readonly [Name in keyof Tables]: Serializer<Tables[Name]> }
export function records(tables: Readonly<Record<string, Fields>>): Readonly<Record<string, Serializer>> {
  return Object.fromEntries(Object.entries(tables).map(([name, fields]) => [name, new Serializer(name, fields)]))
}

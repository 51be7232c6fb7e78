import type { SerializerType } from './Serializer'

/** Prints the JSON form of a record: first indented with its optional fields marked, then in one line to copy. */
export function template(op: SerializerType): void {
  console.error(JSON.stringify(op.toObject(undefined, { use_default: true, annotate: true }), null, 4))
  console.error(JSON.stringify(op.toObject(undefined, { use_default: true })))
}

import type { SerializerType } from './Serializer'

/** Prints what a record looks like: once with its optional parts marked, once in one line to copy. */
export function template(op: SerializerType): void {
  console.error(JSON.stringify(op.toObject(undefined, { use_default: true, annotate: true }), null, 4))
  console.error(JSON.stringify(op.toObject(undefined, { use_default: true })))
}

import { type ChainNode, requireNode } from '../ChainNode'

/** A read whose failure is logged under the label and passed on. Having no connection is no failure worth a line. */
export async function ask<T>(label: string, read: (node: ChainNode) => Promise<T>): Promise<T> {
  const node = requireNode()
  try {
    return await read(node)
  } catch (error) {
    console.warn(label, error)
    throw error
  }
}

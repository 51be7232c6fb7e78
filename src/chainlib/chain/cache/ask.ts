import { type ChainNode, requireNode } from '../ChainNode'

/** Runs a read, and logs its failure with the label before it rethrows. Does not log a missing connection. */
export async function ask<T>(label: string, read: (node: ChainNode) => Promise<T>): Promise<T> {
  const node = requireNode()
  try {
    return await read(node)
  } catch (error) {
    console.warn(label, error)
    throw error
  }
}

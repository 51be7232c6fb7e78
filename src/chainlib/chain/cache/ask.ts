import { type ChainNode, requireNode } from '../ChainNode'

/** Wait before a failed read is repeated. The node may have refused because of too many requests. */
export const PAUSE_MS = 5000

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

import { realpath } from 'node:fs/promises'

import { pathRefused } from './safePath.ts'

/** Real paths. A grant lasts until the host ends. */
const granted = new Set<string>()

/** Lets pages work in a folder. Answers its root, or nothing where there is no such folder. */
export async function grant(path: string): Promise<string | undefined> {
  const root = await realpath(path).catch(() => undefined)
  if (root !== undefined) granted.add(root)
  return root
}

/** Whether this is a root that pages may name, written exactly as it was granted. */
export const isGranted = (root: unknown): root is string => typeof root === 'string' && granted.has(root)

/** The root that a page names. Any other is refused. */
export function rootFrom(value: unknown): string {
  if (!isGranted(value)) throw pathRefused()
  return value
}

import { realpath } from 'node:fs/promises'
import { dirname, join, relative } from 'node:path'

import { isWithin } from '../files/safePath.ts'

/** Where a path really leads; as much of it as stands is followed. */
export async function realOf(path: string): Promise<string> {
  let standing = path
  for (;;) {
    const real = await realpath(standing).catch(() => undefined)
    if (real !== undefined) return join(real, relative(standing, path))
    if (dirname(standing) === standing) return path
    standing = dirname(standing)
  }
}

/** The folder itself counts as inside. */
export const isInside = async (folder: string, path: string): Promise<boolean> =>
  isWithin(await realOf(folder), await realOf(path))

export const isSamePlace = async (one: string, other: string): Promise<boolean> =>
  (await realOf(one)) === (await realOf(other))

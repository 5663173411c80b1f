import { realpath } from 'node:fs/promises'
import { basename, dirname, isAbsolute, join, relative, sep } from 'node:path'

import { isHistoryName } from './historyFolder.ts'
import { isSameName, stands } from './standing.ts'

export const pathRefused = (): Error => new Error('shell.pathRefused')

/** A path from a page in the form of this system, or nothing where it is refused. The empty path names the root. */
export function safeRelativePath(path: unknown): string | undefined {
  if (typeof path !== 'string' || path.includes('\0')) return undefined
  if (path === '') return path

  const segments = path.split(/[/\\]/)
  return segments.every(isSafeSegment) ? segments.join(sep) : undefined
}

/** Windows drops dots and blanks at the end of a name, and reads a colon as a drive or a hidden stream. */
const isSafeSegment = (segment: string) =>
  !/^[. ]*$/.test(segment) && !segment.includes(':') && !isHistoryName(segment)

/**
 * Where a path inside a granted folder really leads, or nothing where it is refused.
 * Links are followed as long as they stay inside the root and out of every git history.
 */
export async function resolveInside(root: string, path: unknown): Promise<string | undefined> {
  const safe = safeRelativePath(path)
  if (safe === undefined) return undefined
  try {
    const realRoot = await realpath(root)
    const wanted = join(realRoot, safe)
    const standing = await nearestStanding(wanted, realRoot)
    const real = await realpath(standing)
    return isOpenTo(realRoot, real) ? join(real, relative(standing, wanted)) : undefined
  } catch {
    return undefined
  }
}

export async function insideOrRefused(root: string, path: unknown): Promise<string> {
  const target = await resolveInside(root, path)
  if (target === undefined) throw pathRefused()
  return target
}

/** Where the entry itself stands: a symbolic link is acted on, never what it leads to. The root is no entry. */
export async function entryInside(root: string, path: unknown): Promise<string> {
  await insideOrRefused(root, path)
  const safe = safeRelativePath(path)
  if (!safe) throw pathRefused()

  const folder = dirname(safe)
  return join(await insideOrRefused(root, folder === '.' ? '' : folder), basename(safe))
}

/**
 * Refuses a target whose folder has become a link, or has gone, since the path was resolved.
 * Run just before each change, for another program may work in the same folder.
 */
export async function stillInside(root: string, target: string): Promise<void> {
  const folder = dirname(target)
  const [realRoot, real] = await Promise.all([realpath(root), realpath(folder)]).catch(() => {
    throw pathRefused()
  })
  if (!isOpenTo(realRoot, real) || !isSameName(real, folder)) throw pathRefused()
}

export function isWithin(folder: string, path: string): boolean {
  const way = relative(folder, path)
  return way !== '..' && !way.startsWith(`..${sep}`) && !isAbsolute(way)
}

const isOpenTo = (realRoot: string, real: string) =>
  isWithin(realRoot, real) && !relative(realRoot, real).split(sep).some(isHistoryName)

async function nearestStanding(path: string, root: string): Promise<string> {
  let standing = path
  while (standing !== root && !(await stands(standing))) standing = dirname(standing)
  return standing
}

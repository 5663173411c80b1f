import { link, lstat, readdir, stat } from 'node:fs/promises'
import { basename, dirname } from 'node:path'

import { codeOf } from './failureKeys.ts'

/** Whether something stands at the path, a link that leads nowhere included. */
export const stands = async (path: string): Promise<boolean> => (await identity(path)) !== undefined

/** Tells one entry from another, whatever name it is reached by. */
export const identity = (path: string): Promise<string | undefined> =>
  lstat(path, { bigint: true }).then(
    ({ dev, ino }) => `${dev}:${ino}`,
    () => undefined,
  )

/** The permissions of a file, which the one that replaces it must not widen. */
export const modeOf = (path: string): Promise<number | undefined> =>
  stat(path).then(
    ({ mode }) => mode & 0o777,
    () => undefined,
  )

/** Whether some file systems take the two for one name: those that ignore letter case or how accents are written. */
export const isSameName = (one: string, other: string): boolean => nameKey(one) === nameKey(other)

/** The same for all spellings that such a file system takes for one name. */
export const nameKey = (name: string): string => name.normalize('NFC').toLowerCase()

/**
 * Whether two spellings lead to one entry. The folder lists only one of them then; some disks give each spelling an
 * identity of its own.
 */
export async function isSameEntry(one: string, other: string): Promise<boolean> {
  if (one === other) return true
  if (!isSameName(one, other) || !(await isSameEntry(dirname(one), dirname(other)))) return false
  const [name, otherName] = [basename(one), basename(other)]
  if (name === otherName) return true
  const listed = await readdir(dirname(one)).catch((): string[] => [])
  if (listed.includes(name) && listed.includes(otherName)) return false
  return (await stands(one)) && (await stands(other))
}

/**
 * Gives a file a second name. It fails where something stands, which a rename would replace without a word;
 * some file systems have no links.
 */
export const linkFree = (from: string, to: string): Promise<'made' | 'taken' | 'impossible'> =>
  link(from, to).then(
    () => 'made',
    (cause: unknown) => (codeOf(cause) === 'EEXIST' ? 'taken' : 'impossible'),
  )

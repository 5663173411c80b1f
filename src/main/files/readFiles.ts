import { createHash } from 'node:crypto'
import { constants, type Stats } from 'node:fs'
import { type FileHandle, open, readdir, stat } from 'node:fs/promises'
import { join } from 'node:path'

import type { FileFingerprint, FileRead, FileStamp, ListingEntry } from '#bridge/channels/files.ts'

import { codeOf, isAbsence } from './failureKeys.ts'

export const sha256Of = (data: Uint8Array | string): string => createHash('sha256').update(data).digest('hex')

/** Nothing where no regular file stands at the path. */
export const readWhole = (path: string): Promise<FileRead | undefined> =>
  ofFile(path, async (file, { mtimeMs }) => {
    const bytes = await file.readFile()
    return { bytes, mtimeMs, size: bytes.length, sha256: sha256Of(bytes) }
  })

/** Read piece by piece: people copy films into their folders too. */
export const fingerprintOf = (path: string): Promise<FileFingerprint | undefined> =>
  ofFile(path, async (file, { mtimeMs }) => {
    const hash = createHash('sha256')
    let size = 0
    for await (const part of file.createReadStream({ autoClose: false }) as AsyncIterable<Buffer>) {
      hash.update(part)
      size += part.length
    }
    return { mtimeMs, size, sha256: hash.digest('hex') }
  })

async function ofFile<Read>(
  path: string,
  read: (file: FileHandle, status: Stats) => Promise<Read>,
): Promise<Read | undefined> {
  // Without waiting: a named pipe would keep an ordinary open for good.
  const file = await open(path, constants.O_RDONLY | (constants.O_NONBLOCK ?? 0)).catch(absentOrUnreadable)
  try {
    const status = await file?.stat()
    if (!file || !status?.isFile()) return undefined
    return await read(file, status)
  } catch (cause) {
    return absentOrUnreadable(cause)
  } finally {
    await file?.close()
  }
}

/** What stands on the disk after these bytes have landed there. */
export async function landedPrint(path: string, bytes: Uint8Array): Promise<FileFingerprint> {
  const { mtimeMs, size } = await stat(path)
  return { mtimeMs, size, sha256: sha256Of(bytes) }
}

export async function stampOf(path: string): Promise<FileStamp | undefined> {
  const status = await stat(path).catch(() => undefined)
  if (!status?.isFile()) return undefined
  return { size: status.size, lastModified: status.mtimeMs, inode: status.ino }
}

/** Files and folders only: what a link leads to is reached by naming it. */
export async function listFolder(path: string): Promise<readonly ListingEntry[] | undefined> {
  const entries = await readdir(path, { withFileTypes: true }).catch(absentOrUnreadable)
  const listed = entries?.map(async (entry): Promise<ListingEntry[]> => {
    const { name } = entry
    if (entry.isDirectory()) return [{ name, kind: 'directory' }]
    if (!entry.isFile()) return []
    const stamp = await stampOf(join(path, name))
    return [{ name, kind: 'file', ...(stamp && { stamp }) }]
  })
  return listed && (await Promise.all(listed)).flat()
}

/** A folder that is there and cannot be read must not look like an empty one. */
function absentOrUnreadable(cause: unknown): undefined {
  if (!isAbsence(cause)) throw new Error(`NotReadableError: ${codeOf(cause)}`, { cause })
}

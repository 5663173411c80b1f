import { mkdir } from 'node:fs/promises'

import type { FileFound, FileWrite } from '#bridge/channels/files.ts'
import type { RuntimeWords } from '#desktop/runtime.ts'
import { showInFolder } from '#desktop/system.ts'
import { recordOf } from '#shared/files/jsonRecord.ts'

import { onPageRequest } from '../requests/onPageRequest.ts'
import { answer } from './answer.ts'
import { createFile } from './createFile.ts'
import type { FolderWatches } from './folderWatches.ts'
import { isGranted, rootFrom } from './grantedFolders.ts'
import { moveEntry, removeEntry } from './moveEntry.ts'
import { fingerprintOf, landedPrint, listFolder, readWhole, stampOf } from './readFiles.ts'
import type { RecentFolders } from './recentFolders.ts'
import { insideOrRefused, pathRefused, resolveInside, stillInside } from './safePath.ts'
import { saveDocument } from './saveDocument.ts'
import { writeTogether } from './writeTogether.ts'
import { landWhole } from './writeWhole.ts'

interface FileService {
  readonly recents: RecentFolders
  readonly watches: FolderWatches
  /** The titles of choosers, in the person's language. */
  readonly words: () => Pick<RuntimeWords, 'choose' | 'save'>
  /** What people know the application by. */
  readonly name: string
}

/** Answers what pages ask of files. Wait for it before a window opens, or its page finds no folder granted. */
export async function registerFileChannels(service: FileService): Promise<void> {
  answerReads()
  answerChanges()
  answerFolders(service)
  answerDocuments(service)
  await service.recents.load()
}

function answerReads() {
  const at = async <Answer>(root: unknown, path: unknown, act: (place: string) => Promise<Answer>) => {
    const place = isGranted(root) ? await resolveInside(root, path) : undefined
    return place === undefined ? undefined : act(place)
  }
  onPageRequest('files:fingerprint', (_, root, path) => at(root, path, fingerprintOf))
  onPageRequest('files:list', (_, root, path) => at(root, path, listFolder))
  onPageRequest('files:read', (_, root, path) => at(root, path, readWhole))
  onPageRequest('files:revealInFolder', async (_, root, path) => {
    await at(root, path, showInFolder)
  })
  answer('files:stamp', (_, root, path) => at(root, path, stampOf))
}

function answerChanges() {
  answer('files:create', (_, root, path, bytes) => createFile(rootFrom(root), path, bytesFrom(bytes)))
  answer('files:makeDirectory', async (_, root, path) => {
    await mkdir(await insideOrRefused(rootFrom(root), path), { recursive: true })
  })
  answer('files:move', (_, root, from, to) => moveEntry(rootFrom(root), from, to))
  answer('files:remove', (_, root, path, options) =>
    removeEntry(rootFrom(root), path, recordOf(options).recursive === true),
  )
  answer('files:write', async (_, root, path, data) => {
    const [granted, bytes] = [rootFrom(root), bytesFrom(data)]
    const target = await insideOrRefused(granted, path)
    await landWhole(target, bytes, { check: () => stillInside(granted, target) })
    return landedPrint(target, bytes)
  })
  answer('files:writeTogether', (_, root, writes, removals, found = []) =>
    writeTogether(
      rootFrom(root),
      listFrom(writes).map(writeFrom),
      listFrom(removals),
      listFrom(found).map(foundFrom),
    ),
  )
}

function answerFolders({ recents, watches, words }: FileService) {
  onPageRequest('files:chooseDirectory', async (from) => {
    const path = await from.chooseFolder({ title: words().choose })
    return path === undefined ? undefined : recents.grantDirectory(path)
  })
  onPageRequest('files:recentDirectories', () => recents.list)
  onPageRequest('files:unwatch', (from, root) => {
    if (typeof root === 'string') watches.unwatch(root, from)
  })
  onPageRequest('files:watch', async (from, root) => {
    if (isGranted(root)) await watches.watch(root, from)
  })
}

function answerDocuments({ words, name: application }: FileService) {
  onPageRequest('files:printToPdf', (from, widthMm, heightMm) => {
    if (typeof widthMm !== 'number' || typeof heightMm !== 'number') throw pathRefused()
    return from.printToPdf()
  })
  onPageRequest('files:saveDocument', (from, name, bytes, mediaType) => {
    if (typeof name !== 'string') throw pathRefused()
    return saveDocument(
      from,
      { title: words().save, application },
      { name, bytes: bytesFrom(bytes), mediaType },
    )
  })
}

function bytesFrom(value: unknown): Uint8Array {
  if (!(value instanceof Uint8Array)) throw pathRefused()
  return value
}

function listFrom(value: unknown): readonly unknown[] {
  if (!Array.isArray(value)) throw pathRefused()
  return value
}

function foundFrom(value: unknown): FileFound {
  const { path, sha256 } = recordOf(value)
  if (typeof path !== 'string') throw pathRefused()
  return { path, ...(typeof sha256 === 'string' && { sha256 }) }
}

function writeFrom(value: unknown): FileWrite {
  const { path, bytes } = recordOf(value)
  if (typeof path !== 'string') throw pathRefused()
  return { path, bytes: bytesFrom(bytes) }
}

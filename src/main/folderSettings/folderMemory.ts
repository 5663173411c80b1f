import { join } from 'node:path'

import type { FolderPlaces, FolderStamps, FolderSteps, PictureStamp } from '#bridge/channels/settings.ts'
import { recordOf } from '#shared/files/jsonRecord.ts'
import { stableJson } from '#shared/files/stableJson.ts'

import { isGranted } from '../files/grantedFolders.ts'
import { inTurn } from '../files/inTurn.ts'
import { presentJson, readJson } from '../files/json.ts'
import { sha256Of } from '../files/readFiles.ts'
import { pathRefused } from '../files/safePath.ts'
import { writeWhole } from '../files/writeWhole.ts'
import { log } from '../log/hostLog.ts'
import { onPageRequest } from '../requests/onPageRequest.ts'

const APPLIED_STEPS_VERSION = 1

/** Answers what this machine has learnt of a folder: one file for each, found by the folder's path. */
export function answerFolderMemory(userData: string): void {
  const fileFor = (root: string) => join(userData, 'folders', `${sha256Of(root)}.json`)
  const reader =
    <Part>(part: string, clean: (value: unknown) => Part) =>
    async (_: unknown, root: unknown) => {
      if (!isGranted(root)) return undefined
      const kept = keptFor(root, await readJson(fileFor(root)))[part]
      return kept === undefined ? undefined : clean(kept)
    }
  const writer =
    (part: string, clean: (value: unknown) => object) =>
    async (_: unknown, root: unknown, value: unknown) => {
      if (!isGranted(root)) throw pathRefused()
      const file = fileFor(root)
      await inTurn(file, async () => {
        const others = keptFor(root, await presentJson(file))
        await writeWhole(
          file,
          stableJson({ ...others, version: APPLIED_STEPS_VERSION, root, [part]: clean(value) }),
        )
      }).catch((cause: unknown) => {
        log('settings', `could not write a folder's ${part}: ${String(cause)}`)
        throw cause
      })
    }

  onPageRequest('settings:readFolderPlaces', reader('places', placesOf))
  onPageRequest('settings:readFolderStamps', reader('stamps', stampsOf))
  onPageRequest('settings:readFolderSteps', reader('steps', appliedStepsOf))
  onPageRequest('settings:writeFolderPlaces', writer('places', placesOf))
  onPageRequest('settings:writeFolderStamps', writer('stamps', stampsOf))
  onPageRequest('settings:writeFolderSteps', writer('steps', appliedStepsOf))
}

/** A file that names another root is no memory of this one. */
function keptFor(root: string, value: unknown) {
  const kept = recordOf(value)
  return kept.root === root ? kept : {}
}

const appliedStepsOf = (value: unknown): FolderSteps =>
  eachOf(value, (row): FolderSteps[string] | undefined => {
    const [scope, at, expected] = Array.isArray(row) ? (row as unknown[]) : []
    if (typeof scope !== 'string' || typeof at !== 'number') return undefined
    return typeof expected === 'string' ? [scope, at, expected] : [scope, at]
  })

const placesOf = (value: unknown): FolderPlaces =>
  eachOf(value, (place) => (typeof place === 'string' ? place : undefined))

const stampsOf = (value: unknown): FolderStamps =>
  eachOf(value, (stamp): PictureStamp | undefined => {
    const { size, lastModified, inode, contentAddress, width, height } = recordOf(stamp)
    if (typeof contentAddress !== 'string') return undefined
    if (typeof size !== 'number' || typeof lastModified !== 'number') return undefined
    if (typeof width !== 'number' || typeof height !== 'number') return undefined
    return { size, lastModified, ...(typeof inode === 'number' && { inode }), contentAddress, width, height }
  })

/** The fields of a record that read; the others are dropped. */
function eachOf<Field>(value: unknown, read: (field: unknown) => Field | undefined): Record<string, Field> {
  const fields = Object.entries(recordOf(value)).flatMap(([key, field]): [string, Field][] => {
    const known = read(field)
    return known === undefined ? [] : [[key, known]]
  })
  return Object.fromEntries(fields)
}

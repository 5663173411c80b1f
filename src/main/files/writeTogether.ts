import { constants } from 'node:fs'
import { copyFile, mkdir, realpath, rm } from 'node:fs/promises'
import { dirname } from 'node:path'

import type { FileFingerprint, FileFound, FileWrite } from '#bridge/channels/files.ts'

import { aloneIn } from './aloneIn.ts'
import { fingerprintOf, landedPrint } from './readFiles.ts'
import { entryInside, insideOrRefused, stillInside } from './safePath.ts'
import { asideOf, ourMark, removeStaging, sweepSoon, sweepStale, writeNew } from './staging.ts'
import { identity, isSameEntry, linkFree, modeOf, nameKey, stands } from './standing.ts'
import { renameOver, syncFolder } from './writeWhole.ts'

const AT_ONCE = 32

/** A path that the batch has changed. */
interface Change {
  readonly path: string
  /** The file that the batch put there; nothing where it removed one. */
  readonly left: string | undefined
}

/**
 * Lands all the writes and then the removals, or leaves every file as it was. It lands none where another program has
 * written to a file since the caller `found` it.
 */
export async function writeTogether(
  root: string,
  writes: readonly FileWrite[],
  removals: readonly unknown[],
  found: readonly FileFound[] = [],
): Promise<FileFingerprint[]> {
  const mark = ourMark()
  const landings = await Promise.all(
    writes.map(async ({ path, bytes }) => {
      const target = await insideOrRefused(root, path)
      return { bytes, path: target, staging: `${target}.${mark}.landing` }
    }),
  )
  const targets = landings.map(({ path }) => path)
  const removed = await standing(await Promise.all(removals.map((path) => entryInside(root, path))))
  const leaving = await notAmong(targets, removed)
  const touched = [...new Set([...targets, ...leaving])]
  const aside = (path: string) => asideOf(path, mark)
  const prints = new Map(
    await Promise.all(
      found.map(async ({ path, sha256 }) => [await insideOrRefused(root, path), sha256] as const),
    ),
  )
  const refuseChanged = async (path: string) => {
    if (!prints.has(path) || (await fingerprintOf(path))?.sha256 === prints.get(path)) return
    throw new Error('shell.scopeMoved')
  }

  const changes: Change[] = []
  try {
    await forEach(landings, async ({ bytes, path, staging }) => {
      await mkdir(dirname(path), { recursive: true })
      await stillInside(root, path)
      // Two names that this disk takes for one meet here, before either has landed.
      await writeNew(staging, bytes, await modeOf(path))
    })
    await forEach(touched, (path) => keepAside(path, aside(path)))
    await forEach(touched, (path) => stillInside(root, path))

    await aloneIn(await realpath(root), async () => {
      for (const { path, staging } of landings) {
        await refuseChanged(path)
        changes.push({ path, left: await identity(staging) })
        await renameOver(staging, path)
      }
      const landed = new Set(changes.map(({ left }) => left))
      for (const path of leaving) {
        if (landed.has(await identity(path))) continue
        await refuseChanged(path)
        changes.push({ path, left: undefined })
        await rm(path, { force: true })
      }
    })
  } catch (cause) {
    for (const change of changes.toReversed()) await putBack(change, aside(change.path))
    sweepSoon(targets)
    throw cause
  } finally {
    await Promise.all([...landings.map(({ staging }) => staging), ...touched.map(aside)].map(removeStaging))
  }

  await Promise.all([...new Set(touched.map((path) => dirname(path)))].map(syncFolder))
  await sweepStale(targets, Date.now())
  return Promise.all(landings.map(({ path, bytes }) => landedPrint(path, bytes)))
}

/** Several at once, since a disk flushes them together. Fails only when none of them is still at work. */
async function forEach<Item>(items: readonly Item[], work: (item: Item) => Promise<void>) {
  for (let at = 0; at < items.length; at += AT_ONCE) {
    const ended = await Promise.allSettled(items.slice(at, at + AT_ONCE).map(work))
    const failed = ended.find(({ status }) => status === 'rejected')
    if (failed?.status === 'rejected') throw failed.reason
  }
}

async function standing(paths: readonly string[]): Promise<string[]> {
  const there = await Promise.all(paths.map(stands))
  return paths.filter((_, index) => there[index])
}

/** A record whose name only changes its capitals is written and removed at once: on some disks that is one file. */
async function notAmong(targets: readonly string[], removed: readonly string[]): Promise<readonly string[]> {
  const spellings = new Map<string, readonly string[]>()
  for (const target of targets) {
    spellings.set(nameKey(target), [...(spellings.get(nameKey(target)) ?? []), target])
  }
  const isWritten = async (path: string) => {
    const alike = spellings.get(nameKey(path)) ?? []
    return (await Promise.all(alike.map((target) => isSameEntry(target, path)))).includes(true)
  }
  const written = await Promise.all(removed.map(isWritten))
  return removed.filter((_, at) => !written[at])
}

/** Keeps the file at this path, if there is one, under a staging name as well. */
async function keepAside(path: string, aside: string): Promise<void> {
  if (!(await stands(path)) || (await linkFree(path, aside)) !== 'impossible') return
  await copyFile(path, aside, constants.COPYFILE_EXCL)
}

/** Leaves a path alone that never changed, or that another program has written since. */
async function putBack({ path, left }: Change, aside: string): Promise<void> {
  if ((await identity(path)) !== left) return
  await ((await stands(aside)) ? renameOver(aside, path).catch(() => {}) : removeStaging(path))
}

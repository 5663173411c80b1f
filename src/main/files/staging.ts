import { randomInt } from 'node:crypto'
import type { Stats } from 'node:fs'
import { open, readdir, rm, stat } from 'node:fs/promises'
import { dirname, join } from 'node:path'

const STALE_AFTER_MS = 60_000
const SWEEP_EVERY_MS = 600_000

/** Earlier versions left the "tolmar-" out. */
const STALE = /^(?<base>.+)\.(?<marked>tolmar-)?(?<stamp>[0-9a-z]{9,14})\.(tmp|landing|(?<aside>aside\.tmp))$/

/** When each folder was last swept, in this run. */
const sweptAt = new Map<string, number>()

/** Names the staging files of one write, so that a later run knows them for ours. */
export const ourMark = (): string => `tolmar-${Date.now().toString(36)}${randomInt(36 ** 6).toString(36)}`

/** Where a batch keeps the file that it is about to replace or remove, until all of it has landed. */
export const asideOf = (path: string, mark: string): string => `${path}.${mark}.aside.tmp`

/** Writes a new file down to the disk. It never touches one that stands there, and leaves no half-written one. */
export async function writeNew(path: string, data: Uint8Array | string, mode?: number): Promise<void> {
  const file = await open(path, 'wx', mode)
  try {
    await file.writeFile(data)
    // The mode given on opening is narrowed by the process; some file systems keep none at all.
    if (mode !== undefined) await file.chmod(mode).catch(() => {})
    await file.sync()
    await file.close()
  } catch (cause) {
    await file.close().catch(() => {})
    await removeStaging(path)
    throw cause
  }
}

/** A staging file that cannot be removed now is left to a later sweep. */
export const removeStaging = (path: string): Promise<void> => rm(path, { force: true }).catch(() => {})

/** Lets the next write into these files' folders look for stale staging files at once. */
export function sweepSoon(targets: readonly string[]): void {
  for (const target of targets) sweptAt.delete(dirname(target))
}

/** Removes what crashed writes left in the folders of these files, all of which have just been written. */
export async function sweepStale(targets: readonly string[], now: number): Promise<void> {
  for (const folder of new Set(targets.map((target) => dirname(target)))) {
    const last = sweptAt.get(folder)
    if (last !== undefined && now - last < SWEEP_EVERY_MS) continue
    sweptAt.set(folder, now)

    const written = targets.filter((target) => dirname(target) === folder)
    const isSwept = await sweepFolder(folder, written)
    // Left by a crash just now, or still being written: the next minute tells.
    if (!isSwept) sweptAt.set(folder, now - SWEEP_EVERY_MS + STALE_AFTER_MS)
  }
}

/** Answers false where something is too young to be judged. */
async function sweepFolder(folder: string, written: readonly string[]): Promise<boolean> {
  // A network folder's clock may differ from ours: what was just written there tells its time.
  const landed = await stat(written[0]!).catch(() => undefined)
  const names = new Set(await readdir(folder).catch(() => []))
  let isSwept = true
  for (const name of names) {
    const { base, marked, stamp, aside } = STALE.exec(name)?.groups ?? {}
    if (base === undefined || stamp === undefined) continue
    // Without its file a staged one may be the only copy; what was put aside was meant to go.
    if (aside === undefined && !names.has(base)) continue
    if (marked === undefined && !written.includes(join(folder, base))) continue

    const path = join(folder, name)
    const left = await stat(path).catch(() => undefined)
    const begunAt = aside === undefined ? writtenAt : putAsideAt
    const isStale = landed && left && writtenAt(landed) - begunAt(left) >= STALE_AFTER_MS
    if (!isStale) isSwept = false
    else if (marked !== undefined || isMadeAt(stamp, writtenAt(left))) await removeStaging(path)
  }
  return isSwept
}

const writtenAt = ({ mtimeMs }: Stats) => mtimeMs

/** A second name, and some copies, bear the date of the old file; some disks note only when a copy was made. */
const putAsideAt = ({ ctimeMs, birthtimeMs }: Stats) => Math.max(ctimeMs, birthtimeMs)

/** An unmarked name may be another program's: ours begins with the time at which the file was made. */
const isMadeAt = (stamp: string, changed: number) =>
  Math.abs(Number.parseInt(stamp.slice(0, 8), 36) - changed) < STALE_AFTER_MS

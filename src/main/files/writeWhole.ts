import { mkdir, open, realpath, rename } from 'node:fs/promises'
import { dirname } from 'node:path'
import { setTimeout as sleep } from 'node:timers/promises'

import { codeOf } from './failureKeys.ts'
import { ourMark, removeStaging, sweepSoon, sweepStale, writeNew } from './staging.ts'
import { modeOf, stands } from './standing.ts'

/** What Windows says of a file that another program, such as a virus scanner, holds open. */
const HELD: readonly string[] = ['EPERM', 'EACCES', 'EBUSY']
const HELD_FOR_MS = 10_000
const LONGEST_WAIT_MS = 200

interface Landing {
  /** The permissions; those of the file that is replaced unless given. */
  readonly mode?: number
  /** Run before staging and again before the rename; its failure leaves the target as it was. */
  readonly check?: () => Promise<void>
}

/** Writes a file so that everybody sees the old one or the new one, after a crash too. A link keeps leading to it. */
export async function writeWhole(
  target: string,
  data: Uint8Array | string,
  landing: Landing = {},
): Promise<void> {
  const real = await realpath(target).catch(async (cause: unknown) => {
    if (await stands(target)) throw cause
    return target
  })
  await landWhole(real, data, landing)
}

/** The same at exactly this path: a link that has come to stand there is replaced, not followed. */
export async function landWhole(
  target: string,
  data: Uint8Array | string,
  { mode, check }: Landing,
): Promise<void> {
  const staging = `${target}.${ourMark()}.tmp`
  try {
    await mkdir(dirname(target), { recursive: true })
    await check?.()
    await writeNew(staging, data, mode ?? (await modeOf(target)))
    await check?.()
    await renameOver(staging, target)
  } catch (cause) {
    await removeStaging(staging)
    sweepSoon([target])
    throw cause
  }
  await syncFolder(dirname(target))
  await sweepStale([target], Date.now())
}

export const renameOver = (from: string, to: string): Promise<void> =>
  process.platform === 'win32' ? whileHeld(() => rename(from, to), sleep) : rename(from, to)

/** Tries again as long as another program may still let go of the file. */
export async function whileHeld(
  attempt: () => Promise<void>,
  wait: (ms: number) => Promise<unknown>,
): Promise<void> {
  let waited = 0
  for (let pause = 10; ; pause = Math.min(pause * 2, LONGEST_WAIT_MS)) {
    try {
      return await attempt()
    } catch (cause) {
      if (!HELD.includes(codeOf(cause)) || waited >= HELD_FOR_MS) throw cause
    }
    await wait(pause)
    waited += pause
  }
}

/** Makes renames in the folder outlast a power cut; some systems cannot, and Windows needs no help. */
export async function syncFolder(folder: string): Promise<void> {
  if (process.platform === 'win32') return
  const handle = await open(folder, 'r').catch(() => undefined)
  await handle?.sync().catch(() => {})
  await handle?.close().catch(() => {})
}

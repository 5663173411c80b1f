import { createHash } from 'node:crypto'
import { open, rm, stat } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { setTimeout as sleep } from 'node:timers/promises'

/** Whoever held it so long was stopped. A lock of the future tells of a clock that was wrong, or of ill will. */
const STALE_MS = 10_000

/** Runs work while no other copy of the application on this machine runs such work on the folder. */
export async function aloneIn<Answer>(root: string, work: () => Promise<Answer>): Promise<Answer> {
  const lock = join(tmpdir(), `tolmar-${createHash('sha256').update(root).digest('hex').slice(0, 16)}.lock`)
  for (let waited = 0; !(await taken(lock)) && waited < 2 * STALE_MS; waited += 5) {
    const held = await stat(lock).catch(() => undefined)
    if (held && Math.abs(Date.now() - held.mtimeMs) > STALE_MS && !(await hasGone(lock))) break
    await sleep(5)
  }
  try {
    return await work()
  } finally {
    await hasGone(lock)
  }
}

/** What another user of the machine has left there cannot be removed, and must keep nobody from their work. */
const hasGone = (lock: string) =>
  rm(lock, { force: true }).then(
    () => true,
    () => false,
  )

/** Where no lock can be left at all, nobody else has one either, and there is nothing to wait for. */
const taken = (lock: string) =>
  open(lock, 'wx').then(
    async (file) => (await file.close(), true),
    ({ code }: NodeJS.ErrnoException) => code !== 'EEXIST',
  )

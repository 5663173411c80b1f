import { readFile, rename } from 'node:fs/promises'
import { join } from 'node:path'

import { isAbsence } from '../files/failureKeys.ts'
import { inTurn } from '../files/inTurn.ts'
import { stands } from '../files/standing.ts'
import { writeWhole } from '../files/writeWhole.ts'

/** The steps that pages have yet to bring to a server, kept until it has them. */
export class StepQueues {
  readonly #folder: string

  constructor(folder: string) {
    this.#folder = folder
  }

  /** What a page keeps under the key, and an empty list before it has kept anything. */
  read(key: unknown): Promise<unknown> {
    const file = this.#fileFor(key)
    return inTurn(file, () => readQueue(file))
  }

  async write(key: unknown, steps: unknown): Promise<void> {
    const file = this.#fileFor(key)
    if (typeof steps !== 'object' || steps === null) throw new Error('a queue is what the page keeps in it')
    await inTurn(file, async () => {
      // What does not read is put aside here too, never written over.
      await readQueue(file)
      await writeWhole(file, JSON.stringify(steps), { mode: 0o600 })
    })
  }

  #fileFor(key: unknown): string {
    if (typeof key !== 'string' || key === '') throw new Error('the hosted queue is asked for by key')
    return join(this.#folder, `queue-${hashOf(key)}.json`)
  }
}

async function readQueue(file: string): Promise<unknown> {
  const text = await readFile(file, 'utf8').catch((cause: unknown) => {
    if (!isAbsence(cause)) throw cause
  })
  if (text === undefined) return []
  try {
    return JSON.parse(text) as unknown
  } catch {
    await rename(file, await freeName(`${file}.unread`))
    return []
  }
}

/** Steps that do not read may still be of use to somebody. */
async function freeName(name: string) {
  let free = name
  for (let next = 2; await stands(free); next++) free = `${name}-${next}`
  return free
}

/** Names of files left by earlier versions depend on it: FNV-1a, of whole UTF-16 units. */
function hashOf(key: string): string {
  let hash = 0x811c9dc5
  for (let at = 0; at < key.length; at++) hash = Math.imul(hash ^ key.charCodeAt(at), 0x01000193)
  return (hash >>> 0).toString(16).padStart(8, '0')
}

import { mkdir, readFile, rename, writeFile } from 'node:fs/promises'
import { join } from 'node:path'
import { deserialize, serialize } from 'node:v8'

import { MemoryStore } from '#renderer/storage/transactions/memoryStore.ts'
import {
  type Entry,
  REPOSITORY_SHELVES,
  type Shelf,
  type TransactionalStore,
} from '#renderer/storage/transactions/transactionalStore.ts'

type Shelves = readonly (readonly [Shelf, readonly Entry[]])[]

/** Works in memory, and has written all of it into one file of the folder before a change is answered. */
export async function folderStore(folder: string): Promise<TransactionalStore> {
  const [file, staged] = [join(folder, 'organisation.kept'), join(folder, 'organisation.next')]
  const memory = new MemoryStore()
  await mkdir(folder, { recursive: true })
  await fill(memory, await heldIn(file))

  let last: Promise<void> = Promise.resolve()
  const write = async () => {
    await writeFile(staged, serialize(await allOf(memory)))
    await rename(staged, file)
  }
  return {
    async transaction(shelves, mode, work) {
      const answer = await memory.transaction(shelves, mode, work)
      if (mode === 'write') await (last = last.catch(() => {}).then(write))
      return answer
    },
  }
}

async function heldIn(file: string): Promise<Shelves> {
  try {
    return deserialize(await readFile(file)) as Shelves
  } catch (cause) {
    if ((cause as NodeJS.ErrnoException).code === 'ENOENT') return []
    throw cause
  }
}

function fill(store: TransactionalStore, shelves: Shelves): Promise<void> {
  return store.transaction(REPOSITORY_SHELVES, 'write', async (transaction) => {
    for (const [shelf, entries] of shelves)
      for (const { key, value } of entries) transaction.put(shelf, key, value)
  })
}

function allOf(store: TransactionalStore): Promise<Shelves> {
  return store.transaction(REPOSITORY_SHELVES, 'read', (transaction) =>
    Promise.all(
      REPOSITORY_SHELVES.map(async (shelf) => [shelf, await transaction.range(shelf, {})] as const),
    ),
  )
}

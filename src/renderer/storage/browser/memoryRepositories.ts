import type { KeyValueStore } from '#renderer/host/browserStorage.ts'
import { placeTogether } from '#renderer/model/repositories/placeTogether.ts'
import type { Repositories } from '#renderer/model/repositories/repositories.ts'

import type { BroughtScope } from '../kept/broughtWork.ts'
import { repositoriesIn } from '../kept/keptRepositories.ts'
import { MemoryStore } from '../transactions/memoryStore.ts'
import type { TransactionalStore } from '../transactions/transactionalStore.ts'
import { readEarlier } from './readEarlier.ts'

const MEMORY_REPOSITORIES = 'memory'

/** Repositories that are gone with the page. `by` is the author in their history. */
export function memoryRepositories(
  store: TransactionalStore = new MemoryStore(),
  by = 'this session',
): Repositories {
  return repositoriesIn(store, MEMORY_REPOSITORIES, by)
}

/** The same, holding what earlier versions kept in the browser's texts; `shown` where there is any. */
export async function olderWorkInMemory(
  texts: KeyValueStore,
  by?: string,
): Promise<{ readonly repositories: Repositories; readonly shown: boolean }> {
  const repositories = memoryRepositories(undefined, by)
  let shown = false
  for (const scope of (await readEarlier(texts)).scopes)
    shown = (await isPlaced(repositories, scope)) || shown
  return { repositories, shown }
}

/** One scope at a time: a broken one must not hide the others, where there is nothing else to show. */
async function isPlaced(
  repositories: Repositories,
  { address, content, bytes: held }: BroughtScope,
): Promise<boolean> {
  const bytesAt = new Map(held.map(({ contentAddress, bytes }) => [contentAddress, bytes]))
  const pictures = content.images.flatMap(({ name, contentAddress }) => {
    const bytes = bytesAt.get(contentAddress)
    return bytes ? [{ name, bytes }] : []
  })
  try {
    await placeTogether(repositories, [{ address, content: { ...content, images: [] }, pictures }])
    return true
  } catch {
    return false
  }
}

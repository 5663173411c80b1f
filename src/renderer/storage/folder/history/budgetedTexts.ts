import type { FolderGit } from '../git/folderGit.ts'

/** In bytes. A folder may have thousands of versions of a large file. */
const TEXT_BUDGET = 32 * 1024 * 1024

/** Hands on the text of each blob, or nothing for one that is not known, and holds only so many at a time. */
export async function eachText(
  git: FolderGit,
  blobs: Iterable<string>,
  take: (blob: string, text: string | undefined) => void,
): Promise<void> {
  const ids = [...new Set(blobs)]
  if (ids.length === 0) return
  const sizes = new Map(Object.entries(await git.sizes(ids)))
  for (const batch of inBudget(ids, (id) => sizes.get(id) ?? 0)) {
    const texts = new Map(Object.entries(await git.texts(batch)))
    for (const id of batch) take(id, texts.get(id))
  }
}

export function inBudget(ids: readonly string[], sizeOf: (id: string) => number): string[][] {
  const batches: string[][] = []
  let used = 0
  for (const id of ids) {
    const size = sizeOf(id)
    const batch = batches.at(-1)
    if (batch && used + size <= TEXT_BUDGET) {
      batch.push(id)
      used += size
    } else {
      batches.push([id])
      used = size
    }
  }
  return batches
}

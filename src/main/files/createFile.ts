import { mkdir } from 'node:fs/promises'
import { dirname } from 'node:path'

import { codeOf } from './failureKeys.ts'
import { insideOrRefused, stillInside } from './safePath.ts'
import { ourMark, removeStaging, sweepStale, writeNew } from './staging.ts'
import { linkFree } from './standing.ts'
import { syncFolder } from './writeWhole.ts'

/** Writes a file whole where nothing stands yet; answers false, and writes nothing, where something does. */
export async function createFile(root: string, path: unknown, bytes: Uint8Array): Promise<boolean> {
  const target = await insideOrRefused(root, path)
  const staging = `${target}.${ourMark()}.tmp`
  await mkdir(dirname(target), { recursive: true })
  await stillInside(root, target)
  let created = false
  try {
    await writeNew(staging, bytes)
    await stillInside(root, target)
    const linked = await linkFree(staging, target)
    created = linked === 'impossible' ? await wroteNew(target, bytes) : linked === 'made'
    return created
  } finally {
    await removeStaging(staging)
    await syncFolder(dirname(target))
    if (created) await sweepStale([target], Date.now())
  }
}

const wroteNew = (path: string, bytes: Uint8Array) =>
  writeNew(path, bytes).then(
    () => true,
    (cause: unknown) => {
      if (codeOf(cause) === 'EEXIST') return false
      throw cause
    },
  )

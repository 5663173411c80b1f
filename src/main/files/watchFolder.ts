import { stat } from 'node:fs/promises'
import { join } from 'node:path'

import type { FileChange } from '#bridge/channels/files.ts'
import { byId } from '#shared/order.ts'

import { fingerprintOf } from './readFiles.ts'
import { watchTree } from './watchTree.ts'

const WATCH_SETTLE_MS = 120
const AT_ONCE = 8

/** Reports what changed in a folder once it has been quiet for a moment. An empty path reports that the watch has ended. */
export async function watchFolder(
  root: string,
  report: (changes: readonly FileChange[]) => void,
): Promise<() => void> {
  const pending = new Set<string>()
  let settling: NodeJS.Timeout | undefined
  let stopped = false

  async function settle() {
    const paths = [...pending].toSorted(byId)
    pending.clear()
    const changes: FileChange[] = []
    for (let at = 0; at < paths.length && !stopped; at += AT_ONCE) {
      const some = paths.slice(at, at + AT_ONCE).map((path) => describe(root, path))
      changes.push(...(await Promise.all(some)).flatMap((one) => one ?? []))
    }
    if (changes.length > 0 && !stopped) report(changes)
  }

  const stop = () => {
    stopped = true
    clearTimeout(settling)
  }
  const stopTree = await watchTree(root, {
    changed(path) {
      pending.add(path)
      clearTimeout(settling)
      settling = setTimeout(() => void settle(), WATCH_SETTLE_MS)
    },
    ended() {
      stop()
      report([{ root, path: '' }])
    },
  })

  return () => {
    stop()
    stopTree()
  }
}

/** Nothing for a folder: what changes in it is told by itself. */
async function describe(root: string, path: string): Promise<FileChange | undefined> {
  const place = join(root, path)
  const status = await stat(place).catch(() => undefined)
  if (status?.isDirectory()) return undefined
  const stamp = await fingerprintOf(place).catch(() => undefined)
  return { root, path, ...(stamp && { stamp }) }
}

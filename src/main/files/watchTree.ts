import { type FSWatcher, watch } from 'node:fs'
import { lstat, readdir } from 'node:fs/promises'
import { basename, join, sep } from 'node:path'

import { PACKAGES_FOLDER } from '#shared/files/packagesFolder.ts'

import { codeOf } from './failureKeys.ts'
import { stands } from './standing.ts'

export interface TreeListener {
  /** Something happened at this path, from the root with "/" between its segments. */
  changed(path: string): void
  /** Nothing more will be told. */
  ended(): void
}

/** Names that other programs write for themselves, and our own staging files. */
const isNoise = (path: string) =>
  path.split('/').some((segment) => segment.startsWith('.') || segment === PACKAGES_FOLDER) ||
  /(~|\.(tmp|swp|swx|part|crdownload))$/i.test(path)

/** Watches a folder with all below it but hidden folders and those of packages, and answers what stops it. Fails when it cannot watch. */
export function watchTree(root: string, listener: TreeListener): Promise<() => void> {
  const { ended } = listener
  const changed = (path: string) => {
    if (!isNoise(path)) listener.changed(path)
  }
  // On Linux the platform's own recursive watch follows files, and loses one that is replaced by a rename.
  return process.platform === 'linux'
    ? watchEachFolder(root, { changed, ended })
    : watchAtOnce(root, { changed, ended })
}

async function watchAtOnce(root: string, { changed, ended }: TreeListener) {
  const watcher = watch(root, { recursive: true }, (_, name) => {
    if (name !== null && name !== basename(root)) changed(name.split(sep).join('/'))
  })
  watcher.on('error', () => {
    watcher.close()
    ended()
  })
  return () => watcher.close()
}

async function watchEachFolder(root: string, { changed, ended }: TreeListener) {
  const watchers = new Map<string, FSWatcher>()
  let stopped = false

  const stop = () => {
    stopped = true
    leave('')
  }
  const fail = () => {
    if (stopped) return
    stop()
    ended()
  }
  /** Stops watching a folder and all below it. */
  function leave(folder: string) {
    for (const [path, watcher] of watchers) {
      if (folder !== '' && path !== folder && !path.startsWith(`${folder}/`)) continue
      watcher.close()
      watchers.delete(path)
    }
  }

  /** Files in a folder that came later may be older than its watch, so each is told. */
  async function enter(folder: string, telling: boolean): Promise<void> {
    if (stopped) return
    const place = join(root, folder)
    try {
      const watcher = watch(place, (event, name) => {
        if (name !== null) hear(folder, event, name).catch(fail)
      })
      watcher.on('error', fail)
      watchers.get(folder)?.close()
      watchers.set(folder, watcher)
    } catch (cause) {
      if (folder !== '' && ['ENOENT', 'ENOTDIR', 'EACCES'].includes(codeOf(cause))) return
      throw cause
    }
    for (const entry of await readdir(place, { withFileTypes: true }).catch(() => [])) {
      const path = folder === '' ? entry.name : `${folder}/${entry.name}`
      if (entry.isDirectory() && !isNoise(path)) await enter(path, telling)
      else if (telling) changed(path)
    }
  }

  async function hear(folder: string, event: string, name: string) {
    // A folder that goes tells so under its own name; the folder above tells it too.
    if (name === basename(join(root, folder)) && !(await stands(join(root, folder)))) {
      return folder === '' ? fail() : undefined
    }
    const path = folder === '' ? name : `${folder}/${name}`
    changed(path)
    if (event !== 'rename' || isNoise(path)) return

    if (watchers.has(path)) leave(path)
    const status = await lstat(join(root, path)).catch(() => undefined)
    if (status?.isDirectory()) await enter(path, true)
  }

  try {
    await enter('', false)
    if (stopped) throw new Error('The folder went while its watch began.')
    return stop
  } catch (cause) {
    stop()
    throw cause
  }
}

import type { HostFiles, HostRead } from './hostFiles.ts'

const KEEP = 1_000
/** The host tells of every change in a watched folder, so what was read of it holds until then. */
const KEEP_WATCHED = 300_000
/** Larger files are not held in memory for long. */
const SMALL = 65_536

interface Kept<Answer> {
  readonly answer: Promise<Answer>
  readonly askedAt: number
  keep: number
}

/**
 * The host's files, of which repeated reads, listings and stamps are answered from memory for a while. `forget` is
 * for changes that neither this page makes nor the host reports in time, such as those of a pull.
 */
export function readingOnce(files: HostFiles, keep = KEEP, clock = () => performance.now()) {
  const reads = new Map<string, Kept<HostRead | undefined>>()
  const lists = new Map<string, Kept<Awaited<ReturnType<HostFiles['list']>>>>()
  const stamps = new Map<string, Kept<Awaited<ReturnType<HostFiles['stamp']>>>>()
  const caches: readonly Map<string, Kept<unknown>>[] = [reads, lists, stamps]
  const watched = new Set<string>()
  /** What this page wrote last, by the hash that the host will report of it. */
  const written = new Map<string, string>()
  let swept = clock()

  files.onChanged(({ root, path, stamp }) => {
    if (path === '') {
      watched.delete(root)
      return forgetRoot(root)
    }
    const key = keyOf(root, path)
    if (stamp && written.get(key) === stamp.sha256) return
    written.delete(key)
    forget(root, path, stamp === undefined)
  })

  const read: HostFiles['read'] = (root, path) => {
    const key = keyOf(root, path)
    const kept = asked(reads, key, keep, () => files.read(root, path))
    kept.answer.then(
      (answer) => {
        if (answer && answer.size <= SMALL && reads.get(key) === kept) kept.keep = keepFor(root, path)
      },
      () => {},
    )
    return kept.answer
  }

  /** The root's own listing tells whether the folder is still there, which nobody reports. */
  const list: HostFiles['list'] = (root, path) =>
    path === ''
      ? files.list(root, path)
      : asked(lists, keyOf(root, path), keepFor(root, path), () => files.list(root, path)).answer

  const stamp: HostFiles['stamp'] = (root, path) =>
    asked(stamps, keyOf(root, path), keepFor(root, path), () => files.stamp(root, path)).answer

  /** What these find is remembered in place of what was, so that the next ordinary look sees it too. */
  const fresh: HostFiles['fresh'] = {
    list(root, path) {
      lists.delete(keyOf(root, path))
      return list(root, path)
    },
    stamp(root, path) {
      stamps.delete(keyOf(root, path))
      return stamp(root, path)
    },
    async read(root, path, listed) {
      const key = keyOf(root, path)
      const held = reads.get(key)
      const [now, then] = await Promise.all([
        listed ?? files.stamp(root, path),
        held?.answer.catch(() => undefined),
      ])
      if (now && now.size === then?.size && now.lastModified === then.mtimeMs) return then
      if (reads.get(key) === held) reads.delete(key)
      return read(root, path)
    },
  }

  return {
    forget: forgetRoot,
    files: {
      ...files,
      fresh,
      read,
      list,
      stamp,
      async watch(root) {
        await files.watch(root)
        watched.add(root)
      },
      unwatch(root) {
        watched.delete(root)
        forgetRoot(root)
        return files.unwatch(root)
      },
      makeDirectory: (root, path) => changing(root, [path], () => files.makeDirectory(root, path)),
      create: (root, path, bytes) => changing(root, [path], () => files.create(root, path, bytes)),
      async write(root, path, bytes) {
        const stamp = await changing(root, [path], () => files.write(root, path, bytes))
        written.set(keyOf(root, path), stamp.sha256)
        return stamp
      },
      async writeTogether(root, writes, removals, found) {
        const paths = writes.map(({ path }) => path)
        const landed = await changing(root, [...paths, ...removals], () =>
          files.writeTogether(root, writes, removals, found),
        )
        landed.forEach(({ sha256 }, at) => written.set(keyOf(root, paths[at]!), sha256))
        return landed
      },
      remove: (root, path, options) =>
        changing(root, [path], () => files.remove(root, path, options), { below: true }),
      move: (root, from, to) => changing(root, [from, to], () => files.move(root, from, to), { below: true }),
    } satisfies HostFiles,
  }

  function asked<Answer>(
    cache: Map<string, Kept<Answer>>,
    key: string,
    keepIt: number,
    ask: () => Promise<Answer>,
  ): Kept<Answer> {
    const at = clock()
    sweep(at)
    const held = cache.get(key)
    if (held && at - held.askedAt < held.keep) return held

    const kept = { answer: ask(), askedAt: at, keep: keepIt }
    cache.set(key, kept)
    kept.answer.catch(() => {
      if (cache.get(key) === kept) cache.delete(key)
    })
    return kept
  }

  function sweep(at: number) {
    if (at - swept < keep) return
    swept = at
    for (const cache of caches) {
      for (const [key, kept] of cache) if (at - kept.askedAt >= kept.keep) cache.delete(key)
    }
  }

  /** The watch says nothing of folders that begin with a dot. */
  function keepFor(root: string, path: string) {
    const isTold = watched.has(root) && !path.split('/').some((segment) => segment.startsWith('.'))
    return isTold ? Math.max(keep, KEEP_WATCHED) : keep
  }

  /** Forgets before and after, so that a read begun meanwhile leaves nothing old behind. */
  async function changing<Answer>(
    root: string,
    paths: readonly string[],
    change: () => Promise<Answer>,
    { below = false } = {},
  ): Promise<Answer> {
    const forgetAll = () => paths.forEach((path) => forget(root, path, below))
    forgetAll()
    try {
      return await change()
    } finally {
      forgetAll()
    }
  }

  function forget(root: string, path: string, below: boolean) {
    for (const cache of caches) cache.delete(keyOf(root, path))
    const segments = path.split('/')
    segments.forEach((_, at) => lists.delete(keyOf(root, segments.slice(0, at).join('/'))))
    if (below) forgetUnder(keyOf(root, `${path}/`))
  }

  function forgetRoot(root: string) {
    forgetUnder(keyOf(root, ''))
  }

  function forgetUnder(prefix: string) {
    for (const cache of caches) for (const key of cache.keys()) if (key.startsWith(prefix)) cache.delete(key)
  }
}

const keyOf = (root: string, path: string) => `${root}\0${path}`

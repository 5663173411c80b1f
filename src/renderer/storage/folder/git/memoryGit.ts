/*
 * Keeps a folder's history in arrays and maps that live as long as the returned object. A commit
 * reads the whole folder, copies the latest tree, applies the named paths to the copy and pushes
 * it together with the commit's record. Trees hold only blob ids, while the bytes lie once per id
 * in `contents`, where `readAt`, `texts` and `sizes` look them up. The order of `commits` is the
 * history itself: the last one is the head and the parent of the next.
 */
import { fingerprint } from '#shared/files/fingerprint.ts'
import { byId } from '#shared/order.ts'

import { isBinaryPath } from '../../folderFormat/layout.ts'
import type { DirectoryHandleLike } from '../handles/directoryHandle.ts'
import { filesUnder } from '../handles/folderFiles.ts'
import { type Commit, type FolderGit, isUnder, type Tag } from './folderGit.ts'

/** Blob ids by path. */
type Tree = ReadonlyMap<string, string>

/**
 * The tree is that of the whole folder after the commit, not just of what it changed, so any
 * commit can be read without going through those before it.
 */
interface Kept {
  readonly commit: Commit & { readonly blobs: NonNullable<Commit['blobs']> }
  readonly tree: Tree
}

/** A history that ends with the page, for a folder whose history has nowhere else to be kept. */
export function memoryGit(root: DirectoryHandleLike, author = 'memory', now = () => Date.now()): FolderGit {
  const commits: Kept[] = []
  const contents = new Map<string, Uint8Array>()
  const tags: Tag[] = []
  let started = false

  // An unknown commit gets an empty tree, so the lookups built on this find nothing and need no
  // check of their own.
  const treeOf = (sha: string) => commits.find(({ commit }) => commit.sha === sha)?.tree ?? new Map()
  const latest = () => commits.at(-1)?.tree ?? new Map<string, string>()

  /** The folder as it is now, with what each blob id stands for. */
  async function walk() {
    // The callback looks at the name alone, so a ".git" folder is passed over at any depth.
    // Nothing else is, not even what ".gitignore" names.
    const found = await filesUnder(root, (name) => name === '.git')
    const read = await Promise.all(
      found.map(async ({ path, handle }) => {
        const bytes = new Uint8Array(await (await handle.getFile()).arrayBuffer())
        return { path, bytes, blob: fingerprint(['blob', bytes]) }
      }),
    )
    return new Map(read.map((file) => [file.path, file]))
  }

  return {
    keeping: async () => started || commits.length > 0,
    start: async () => void (started = true),
    readiness: async () => 'ready',
    async changes() {
      // The latest tree is taken after the walk has ended, so a commit made meanwhile is counted.
      const [files, tree] = [await walk(), latest()]
      const changed = [...files.values()].filter(({ path, blob }) => tree.get(path) !== blob)
      const gone = [...tree.keys()].filter((path) => !files.has(path))
      return [
        ...changed.map(({ path }) => ({ path, deleted: false })),
        ...gone.map((path) => ({ path, deleted: true })),
      ].toSorted((one, other) => byId(one.path, other.path))
    },
    async commit(paths, message) {
      // This is the only wait in a commit. From here to the push nothing can come between, so two
      // commits under way at once cannot build on the same parent.
      const files = await walk()
      // A copy, since the tree of the commit before must stay as it was.
      const tree = new Map(latest())
      const blobs = new Map<string, readonly [string, string]>()
      for (const path of paths) {
        const [before, file] = [tree.get(path), files.get(path)]
        // Equal ids mean no change, and so do two missing ones. A path named twice stops here the
        // second time, since the tree has its new state already, and the recorded pair keeps the
        // true former blob.
        if (before === file?.blob) continue
        blobs.set(path, [before ?? '', file?.blob ?? ''])
        if (file) {
          // Contents are not dropped when a file changes or goes, so older commits stay readable.
          contents.set(file.blob, file.bytes)
          tree.set(path, file.blob)
        } else {
          tree.delete(path)
        }
      }
      if (blobs.size === 0) return undefined

      const before = commits.at(-1)?.commit
      // Commits are not removed, so their count gives each a new id. With a clock stuck at 7 the
      // first gets time 7 and the second max(7, 7 + 1) = 8; a clock set back cannot reverse them
      // either.
      const commit = {
        sha: `commit-${commits.length + 1}`,
        parents: before ? [before.sha] : [],
        // Entries are told apart and put in order by their time.
        at: Math.max(now(), (before?.at ?? 0) + 1),
        author,
        subject: message.split('\n')[0]!,
        message,
        changed: [...blobs.keys()].toSorted(byId),
        blobs: Object.fromEntries(blobs),
      }
      commits.push({ commit, tree })
      return commit.sha
    },
    head: async () => commits.at(-1)?.commit.sha,
    async log({ limit, tip, skip = 0, paths, grep = '', bare = false }) {
      // With three commits and the tip at index 1 this is 2, so the slice ends with the tip. An
      // unknown tip is found at -1, which makes 0 and an empty log.
      const from =
        tip === undefined ? commits.length : 1 + commits.findIndex(({ commit }) => commit.sha === tip)
      return commits
        .slice(0, from)
        .toReversed()
        .flatMap(({ commit }): Commit[] => {
          const changed = commit.changed.filter((path) => !paths || paths.some((each) => isUnder(each, path)))
          // Dropped before the slice below, so that a commit that does not match uses up neither
          // `skip` nor `limit`.
          if (!commit.message.includes(grep) || changed.length === 0) return []
          const { blobs, ...rest } = commit
          // The paths have still decided whether the commit is listed; only then are they emptied.
          if (bare) return [{ ...rest, changed: [] }]
          return [
            { ...rest, changed, blobs: Object.fromEntries(changed.map((path) => [path, blobs[path]!])) },
          ]
        })
        .slice(skip, skip + limit)
    },
    treeAt: async (sha, within) =>
      [...treeOf(sha)]
        .filter(([path]) => isUnder(within, path))
        .map(([path, blob]) => ({ path, blob }))
        .toSorted((one, other) => byId(one.path, other.path)),
    async readAt(sha, paths) {
      const tree = treeOf(sha)
      return paths.flatMap((path) => {
        const bytes = contents.get(tree.get(path) ?? '')
        if (!bytes) return []
        // The bytes are copied, or a caller that changed them would change the history.
        return [isBinaryPath(path) ? { path, bytes: bytes.slice() } : { path, text: textOf(bytes) }]
      })
    },
    blobsAt: async (at) => at.map(({ sha, path }) => treeOf(sha).get(path)),
    texts: async (blobs) => known(blobs, textOf),
    sizes: async (blobs) => known(blobs, ({ length }) => length),
    tags: async () => [...tags],
    async tag(sha, name, message) {
      if (tags.some((tag) => tag.name === name)) return 'exists'
      tags.push({ name, sha, message })
      return 'done'
    },
  }

  function known<Answer>(
    blobs: readonly string[],
    of: (bytes: Uint8Array) => Answer,
  ): Record<string, Answer> {
    return Object.fromEntries(
      blobs.flatMap((blob) => {
        const bytes = contents.get(blob)
        return bytes ? [[blob, of(bytes)]] : []
      }),
    )
  }
}

const textOf = (bytes: Uint8Array) => new TextDecoder().decode(bytes)

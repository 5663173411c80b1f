/*
 * Keeps a single line of commits for a folder in the browser's database. A commit compares the
 * working files with the index of the last one, stores new contents under their SHA-256, and
 * writes them with the commit row, the index and HEAD in one transaction; if HEAD has moved, it
 * plans again. The log walks the rows downward by number, while trees and blobs of a given commit
 * come from browserTrees. Tabs share the database, so the latest commit is read anew each time and
 * not held in memory here.
 */
import { contentAddressOf } from '#renderer/model/pictures/contentAddress.ts'
import { byId } from '#shared/order.ts'
import { ShellError } from '#shared/words/shellError.ts'

import { isBinaryPath } from '../../folderFormat/layout.ts'
import type { DirectoryHandleLike } from '../handles/directoryHandle.ts'
import type { BrowserFolder, FolderKind } from '../opening/browserFolder.ts'
import { browserTrees, type CommitRow, isCheckpoint, seqName } from './browserTrees.ts'
import { type Commit, type FolderGit, isUnder, type LogWanted, type Tag } from './folderGit.ts'
import { type WorkingFile, workingIn } from './workingSet.ts'

interface IndexRow {
  readonly blob: string
  readonly size: number
  readonly lastModified: number
}

/** The tree of the latest commit, with the stamps by which an unchanged file is known without reading it. */
interface Index {
  /**
   * Undefined before the first commit, with seq 0 and an empty tree.
   */
  readonly sha: string | undefined
  readonly seq: number
  readonly tree: ReadonlyMap<string, IndexRow>
}

interface KeptTag extends Omit<Tag, 'name'> {
  readonly at: number
}

const ATTEMPTS = 5
const CHUNK = 200

/** A tab cannot run git. It keeps commits of its own in the browser's database, all in one line. */
export function browserFolderGit(folder: BrowserFolder, root: DirectoryHandleLike): FolderGit {
  const { seqsOf, treeAt, blobsAt } = browserTrees(folder)

  const ref = async (name: 'HEAD' | 'index') => (await folder.held('ref', [name])).get(name)
  const head = async () => (await ref('HEAD')) as string | undefined

  async function latest(): Promise<Index> {
    const kept = (await ref('index')) as
      | { readonly sha: string; readonly seq: number; readonly tree: Readonly<Record<string, IndexRow>> }
      | undefined
    return { sha: kept?.sha, seq: kept?.seq ?? 0, tree: new Map(Object.entries(kept?.tree ?? {})) }
  }

  /** Answers "moved" where another tab has committed meanwhile. */
  async function attempt(
    paths: readonly string[],
    message: string,
  ): Promise<{ readonly sha: string | undefined } | 'moved'> {
    const was = await latest()
    const { tree, contents, blobs } = await planned(
      was.tree,
      await workingIn(root, [...was.tree.keys(), ...paths]),
      paths,
    )
    // New stamps without new content are not written, and commit answers undefined.
    if (blobs.size === 0) return { sha: undefined }

    // These fields, in this order, are what the sha is made of; author and changed are added
    // afterwards and do not count. The parent's sha is among them, which ties a commit to those
    // before it.
    const named = {
      parents: was.sha === undefined ? [] : [was.sha],
      seq: was.seq + 1,
      at: Date.now(),
      message,
      blobs: Object.fromEntries(blobs),
    }
    const { seq } = named
    const sha = await sha256Of(new TextEncoder().encode(JSON.stringify(named)))
    const row: CommitRow = { ...named, sha, author: 'this browser', changed: [...blobs.keys()] }
    const values: [FolderKind, string, unknown][] = [
      ...[...contents].flatMap(([blob, bytes]): [FolderKind, string, unknown][] => [
        ['object', blob, bytes],
        ['size', blob, bytes.length],
      ]),
      ['commit', sha, { seq }],
      ['seq', seqName(seq), row],
      ['ref', 'index', { sha, seq, tree: Object.fromEntries(tree) }],
      ['ref', 'HEAD', sha],
    ]
    // One commit in 64 keeps its whole tree, as blobs by path without the stamps.
    if (isCheckpoint(seq)) {
      values.push([
        'tree',
        seqName(seq),
        Object.fromEntries([...tree].map(([path, { blob }]) => [path, blob])),
      ])
    }
    // Keys are worked out beforehand, so the transaction waits for nothing but its own read.
    const keyed = await Promise.all(
      values.map(async ([kind, name, value]) => ({ key: await folder.keyOf(kind, name), value })),
    )
    const headKey = await folder.keyOf('ref', 'HEAD')
    return folder.store.transaction(['folderData'], 'write', async (tx) => {
      // Check and writes share the transaction: of two tabs that planned on one HEAD, the second
      // gets moved and writes nothing. Before the first commit both sides are undefined.
      if ((await tx.get('folderData', headKey)) !== was.sha) return 'moved'
      for (const { key, value } of keyed) tx.put('folderData', key, value)
      return { sha }
    })
  }

  return {
    keeping: async () => (await head()) !== undefined,
    start: async () => {},
    readiness: async () => 'ready',
    async changes() {
      const { tree } = await latest()
      const files = await workingIn(root, tree.keys())
      const changed: string[] = []
      // One after the other: the folder may hold more than fits into memory.
      for (const file of files.values()) {
        // A file that the tree lacks has no row, so it counts as changed and is listed too.
        if (await difference(file, tree.get(file.path))) changed.push(file.path)
      }
      const gone = [...tree.keys()].filter((path) => !files.has(path))
      return [
        ...changed.map((path) => ({ path, deleted: false })),
        ...gone.map((path) => ({ path, deleted: true })),
      ].toSorted((one, other) => byId(one.path, other.path))
    },
    async commit(paths, message) {
      // Each attempt reads the index and the folder again. After five that came back moved, it
      // gives up with an error.
      for (let tried = 0; tried < ATTEMPTS; tried++) {
        const outcome = await attempt(paths, message)
        if (outcome !== 'moved') return outcome.sha
      }
      throw new ShellError('shell.historyFailed')
    },
    head,
    async log(wanted) {
      const tip = wanted.tip ?? (await head())
      const seq = tip === undefined ? undefined : (await seqsOf([tip])).get(tip)
      if (seq === undefined) return []

      const [from, found] = [await folder.keyOf('seq'), [] as Commit[]]
      // The upper bound is not included, so seq + 1 takes in the tip itself, and the last key of a
      // portion bounds the next without repeating that row.
      let below = await folder.keyOf('seq', seqName(seq + 1))
      let toSkip = wanted.skip ?? 0
      for (;;) {
        const range = { from, below, reverse: true, limit: CHUNK }
        const rows = await folder.store.transaction(['folderData'], 'read', (tx) =>
          tx.range('folderData', range),
        )
        for (const { value } of rows) {
          const commit = asWanted(value as CommitRow, wanted)
          // Only commits that match use up the skip: with 2, the first two matches are passed over
          // and the third is kept.
          if (!commit || toSkip-- > 0) continue
          found.push(commit)
          if (found.length === wanted.limit) return found
        }
        if (rows.length < CHUNK) return found
        below = rows.at(-1)!.key
      }
    },
    treeAt,
    async readAt(sha, paths) {
      const blobs = await blobsAt(paths.map((path) => ({ sha, path })))
      const contents = await folder.held(
        'object',
        blobs.filter((blob) => blob !== undefined),
      )
      // Paths without a blob at that commit drop out, so the answer can be shorter than the
      // question; blobs pairs with paths by position.
      return paths.flatMap((path, at) => {
        const bytes = contents.get(blobs[at] ?? '') as Uint8Array<ArrayBuffer> | undefined
        if (!bytes) return []
        return [isBinaryPath(path) ? { path, bytes } : { path, text: textOf(bytes) }]
      })
    },
    blobsAt,
    async texts(blobs) {
      const held = await folder.held('object', blobs)
      return Object.fromEntries([...held].map(([blob, bytes]) => [blob, textOf(bytes as Uint8Array)]))
    },
    async sizes(blobs) {
      return Object.fromEntries(await folder.held('size', blobs)) as Record<string, number>
    },
    async tags() {
      const tags = await folder.all('tag')
      return tags
        .map(({ name, value }) => ({ ...(value as KeptTag), name }))
        .toSorted((one, other) => one.at - other.at)
        .map(({ name, sha, message }) => ({ name, sha, message }))
    },
    async tag(sha, name, message) {
      const key = await folder.keyOf('tag', name)
      return folder.store.transaction(['folderData'], 'write', async (tx) => {
        // Looking and writing in one transaction keeps two tabs from both taking a name.
        if ((await tx.get('folderData', key)) !== undefined) return 'exists'
        tx.put('folderData', key, { sha, message, at: Date.now() } satisfies KeptTag)
        return 'done'
      })
    },
  }
}

/** What a commit of these paths would make of the tree. */
async function planned(
  was: ReadonlyMap<string, IndexRow>,
  now: ReadonlyMap<string, WorkingFile>,
  paths: readonly string[],
) {
  // Starts from the last tree, so changes to paths that were not asked for stay uncommitted.
  const tree = new Map(was)
  const contents = new Map<string, Uint8Array<ArrayBuffer>>()
  const blobs = new Map<string, readonly [before: string, after: string]>()
  // Duplicates fall away, and sorting fixes the order of blobs, which goes into the sha.
  for (const path of [...new Set(paths)].toSorted(byId)) {
    const [before, file] = [was.get(path), now.get(path)]
    if (!file) {
      // Deleting tells whether the path was in the tree; one that neither the tree nor the folder
      // has is no change. The empty string stands for no content.
      if (tree.delete(path)) blobs.set(path, [before!.blob, ''])
      continue
    }
    const { size, lastModified } = file
    const changed = await difference(file, before)
    // Without a change there must be a row, since a file with no row counts as changed, so before
    // is there.
    const blob = changed?.blob ?? before!.blob
    tree.set(path, { blob, size, lastModified })
    if (!changed) continue
    contents.set(blob, changed.bytes)
    blobs.set(path, [before?.blob ?? '', blob])
  }
  return { tree, contents, blobs }
}

/** What a file holds now; nothing where it is what the tree has. */
async function difference(
  file: WorkingFile,
  row: IndexRow | undefined,
): Promise<{ readonly blob: string; readonly bytes: Uint8Array<ArrayBuffer> } | undefined> {
  // Equal size and time are taken for equal content, which spares the read. With other stamps the
  // hash decides, so a touched file is no change.
  if (row && row.size === file.size && row.lastModified === file.lastModified) return undefined
  const bytes = await file.read()
  const blob = await sha256Of(bytes)
  return blob === row?.blob ? undefined : { blob, bytes }
}

/** A commit as it is asked for; nothing where it is not among those asked for. */
function asWanted({ seq: _seq, blobs, ...commit }: CommitRow, wanted: LogWanted): Commit | undefined {
  const { paths, grep = '', bare = false } = wanted
  // Commits that touched none of the wanted paths are dropped, and the rest show just the wanted
  // part of their changes.
  const changed = commit.changed.filter((path) => !paths || paths.some((each) => isUnder(each, path)))
  if (!commit.message.includes(grep) || changed.length === 0) return undefined
  const subject = commit.message.split('\n')[0]!
  if (bare) return { ...commit, subject, changed: [] }
  return {
    ...commit,
    subject,
    changed,
    blobs: Object.fromEntries(changed.map((path) => [path, blobs[path]!])),
  }
}

const sha256Of = async (bytes: Uint8Array<ArrayBuffer>) =>
  (await contentAddressOf(bytes)).slice('sha256:'.length)

const textOf = (bytes: Uint8Array) => new TextDecoder().decode(bytes)

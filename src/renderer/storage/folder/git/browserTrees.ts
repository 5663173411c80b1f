/*
 * Tells what a folder held at a kept commit, from a whole tree at one commit in 64 and the changes
 * listed between. A sha is looked up for its number, the number leads to its segment, and the rows
 * up to that number are applied to the tree. Segments read before stay in a small cache that
 * treeAt and blobsAt share.
 */
import { byId } from '#shared/order.ts'

import { Lru } from '../handles/recentlyUsed.ts'
import type { BrowserFolder } from '../opening/browserFolder.ts'
import { isUnder, type TreeRow } from './folderGit.ts'

/** A commit as the browser keeps it. */
export interface CommitRow {
  readonly sha: string
  readonly parents: readonly string[]
  /** Counts the commits, from 1. */
  readonly seq: number
  readonly at: number
  readonly author: string
  readonly message: string
  readonly changed: readonly string[]
  /**
   * An empty before means a new file, an empty after a deleted one.
   */
  readonly blobs: Readonly<Record<string, readonly [before: string, after: string]>>
}

/** A whole tree is kept at every checkpoint; the commits between two tell only what they changed. */
interface Segment {
  readonly at: number
  readonly tree: ReadonlyMap<string, string>
  /** Those that follow the checkpoint. */
  readonly rows: readonly CommitRow[]
}

/**
 * Kept trees stand at numbers worked out from this, so another value would look for them in the
 * wrong places.
 */
const CHECKPOINT = 64
const SEGMENTS = 16

/**
 * Padding makes the order of the texts that of the numbers, on which range reads rely; unpadded,
 * 10 would sort before 9.
 */
export const seqName = (seq: number): string => String(seq).padStart(12, '0')
export const isCheckpoint = (seq: number): boolean => checkpointOf(seq) === seq
/**
 * Numbers 1 to 64 give 1, and 70 gives 70 - 5 = 65.
 */
const checkpointOf = (seq: number) => seq - ((seq - 1) % CHECKPOINT)

/** What the folder held at each of its commits. */
export function browserTrees(folder: BrowserFolder) {
  const segments = new Lru<number, Segment>(SEGMENTS)

  async function segmentOf(seq: number): Promise<Segment> {
    const at = checkpointOf(seq)
    const kept = segments.get(at)
    // A cached segment may lack later commits: 65 with three rows reaches 68, so asking for 70
    // reads it again.
    if (kept && kept.at + kept.rows.length >= seq) return kept

    const [treeKey, from, below] = await Promise.all([
      folder.keyOf('tree', seqName(at)),
      folder.keyOf('seq', seqName(at + 1)),
      folder.keyOf('seq', seqName(at + CHECKPOINT)),
    ])
    const segment = await folder.store.transaction(['folderData'], 'read', async (tx) => {
      const [tree, rows] = await Promise.all([
        tx.get('folderData', treeKey),
        tx.range('folderData', { from, below }),
      ])
      return {
        at,
        tree: new Map(Object.entries((tree ?? {}) as Readonly<Record<string, string>>)),
        rows: rows.map(({ value }) => value as CommitRow),
      }
    })
    segments.set(at, segment)
    return segment
  }

  /** The numbers of the commits that are held. */
  async function seqsOf(shas: Iterable<string>): Promise<ReadonlyMap<string, number>> {
    const held = await folder.held('commit', shas)
    return new Map([...held].map(([sha, value]) => [sha, (value as { readonly seq: number }).seq]))
  }

  return {
    seqsOf,

    async treeAt(sha: string, within: string): Promise<TreeRow[]> {
      const seq = (await seqsOf([sha])).get(sha)
      if (seq === undefined) return []
      const { at, tree, rows } = await segmentOf(seq)
      // A copy, because the cached tree serves later calls too.
      const files = new Map(tree)
      // For 70 in the segment of 65 this takes five rows, 66 to 70.
      for (const { blobs } of rows.slice(0, seq - at)) {
        for (const [path, [, after]] of Object.entries(blobs)) {
          if (after === '') files.delete(path)
          else files.set(path, after)
        }
      }
      return [...files]
        .filter(([path]) => isUnder(within, path))
        .map(([path, blob]) => ({ path, blob }))
        .toSorted((one, other) => byId(one.path, other.path))
    },

    async blobsAt(
      pairs: readonly { readonly sha: string; readonly path: string }[],
    ): Promise<(string | undefined)[]> {
      const seqs = await seqsOf(pairs.map(({ sha }) => sha))
      const read = new Map<number, Segment>()
      // Highest number first, so the segment read for it also covers the lower ones in it.
      for (const seq of [...new Set(seqs.values())].toSorted((one, other) => other - one)) {
        if (!read.has(checkpointOf(seq))) read.set(checkpointOf(seq), await segmentOf(seq))
      }
      return pairs.map(({ sha, path }) => {
        const seq = seqs.get(sha)
        return seq === undefined ? undefined : blobIn(read.get(checkpointOf(seq))!, seq, path)
      })
    },
  }
}

function blobIn({ at, tree, rows }: Segment, seq: number, path: string): string | undefined {
  // The last change of the path up to the commit decides, even if it is a deletion, which gives
  // undefined. hasOwn keeps a path such as constructor from matching what objects inherit.
  const latest = rows.slice(0, seq - at).findLast(({ blobs }) => Object.hasOwn(blobs, path))
  return latest ? latest.blobs[path]![1] || undefined : tree.get(path)
}

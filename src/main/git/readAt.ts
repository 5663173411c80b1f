import { randomUUID } from 'node:crypto'

import type { FileAtCommit, TreeRow } from '#bridge/channels/history.ts'

import { commonFolder, isBinary, isInside, isSha, literal } from './paths.ts'
import { isRepository } from './repositoryFiles.ts'
import { gitOr, gitWithInput } from './runGit.ts'

/** The files of a commit below a folder; an empty path stands for all. */
export async function treeAt(root: string, sha: string, within: string): Promise<readonly TreeRow[]> {
  if (!isSha(sha) || (within !== '' && !isInside(within)) || !(await isRepository(root))) return []

  const tree = await gitOr('', root, ['ls-tree', '-r', '-z', sha, ...(within ? ['--', literal(within)] : [])])
  return tree.split('\0').flatMap((entry) => {
    const { blob, path } = /^\d+ blob (?<blob>[0-9a-f]+)\t(?<path>.+)$/s.exec(entry)?.groups ?? {}
    return blob === undefined || path === undefined ? [] : [{ path, blob }]
  })
}

/** Files as a checkout of the commit would write them; those it does not have are left out. */
export async function readAt(
  root: string,
  sha: string,
  paths: readonly string[],
): Promise<readonly FileAtCommit[]> {
  const kept = paths.filter(isOnOneLine)
  if (!isSha(sha) || kept.length === 0 || !(await isRepository(root))) return []

  const blobs = new Map((await treeAt(root, sha, commonFolder(kept))).map(({ path, blob }) => [path, blob]))
  const present = kept.filter((path) => blobs.has(path))
  if (present.length === 0) return []
  // The size that git names is the one before the filters, so a name that it cannot know marks each end.
  const mark = `none-${randomUUID()}`
  const asked = present.map((path) => `${blobs.get(path)} ${path}\n${mark}\n`).join('')
  const contents = endedBy(mark, await gitWithInput(root, ['cat-file', '--batch', '--filters'], asked))
  return present.flatMap((path, at): FileAtCommit[] => {
    const bytes = contents[at]
    if (bytes === undefined) return []
    return isBinary(path) ? [{ path, bytes: Uint8Array.from(bytes) }] : [{ path, text: bytes.toString() }]
  })
}

/** What stands between each header line and the mark after it; nothing for an object that has no content. */
function endedBy(mark: string, output: Buffer): readonly (Buffer | undefined)[] {
  const contents: (Buffer | undefined)[] = []
  const end = `${mark} missing\n`
  for (let at = 0; at < output.length;) {
    const next = output.indexOf(end, at)
    if (next < 0) break
    const begins = output.indexOf('\n', at) + 1
    const isBlob = /^[0-9a-f]+ blob \d+\n$/.test(output.toString('latin1', at, begins))
    contents.push(isBlob ? output.subarray(begins, next - 1) : undefined)
    at = next + end.length
  }
  return contents
}

/** The texts that these objects hold, as they are stored. */
export async function textsOf(
  root: string,
  ids: readonly string[],
): Promise<Readonly<Record<string, string>>> {
  const output = await askedOf(root, '--batch', ids)
  const texts: Record<string, string> = {}
  for (let at = 0; at < output.length;) {
    const begins = output.indexOf('\n', at) + 1
    const header = output.toString('latin1', at, begins)
    const { id, type, size } = HEADER.exec(header)?.groups ?? {}
    at = begins
    if (id === undefined) continue
    const ends = begins + Number(size)
    if (type === 'blob') texts[id] = output.toString('utf8', begins, ends)
    at = ends + 1
  }
  return texts
}

export async function sizesOf(
  root: string,
  ids: readonly string[],
): Promise<Readonly<Record<string, number>>> {
  const lines = (await askedOf(root, '--batch-check', ids)).toString().split('\n')
  const sizes = lines.flatMap((line): [string, number][] => {
    const { id, size } = HEADER.exec(line)?.groups ?? {}
    return id === undefined ? [] : [[id, Number(size)]]
  })
  return Object.fromEntries(sizes)
}

const HEADER = /^(?<id>[0-9a-f]+) (?<type>[a-z]+) (?<size>\d+)\n?$/

async function askedOf(root: string, how: string, ids: readonly string[]): Promise<Buffer> {
  const known = [...new Set(ids.filter(isSha))]
  if (known.length === 0 || !(await isRepository(root))) return Buffer.alloc(0)
  return gitWithInput(root, ['cat-file', how], known.map((id) => `${id}\n`).join(''))
}

/** For each pair, in order, the object that the path was at the commit. */
export async function blobsAt(
  root: string,
  at: readonly { readonly sha: string; readonly path: string }[],
): Promise<readonly (string | undefined)[]> {
  const isUsable = ({ sha, path }: (typeof at)[number]) => isSha(sha) && isOnOneLine(path)
  const asked = at.filter(isUsable).map(({ sha, path }) => `${sha}:${path}\n`)
  if (asked.length === 0 || !(await isRepository(root))) return at.map(() => undefined)

  const output = await gitWithInput(root, ['cat-file', '--batch-check'], asked.join(''))
  const lines = output.toString().split('\n')[Symbol.iterator]()
  return at.map((pair) => {
    if (!isUsable(pair)) return undefined
    const { id, type } = HEADER.exec(String(lines.next().value))?.groups ?? {}
    return type === 'blob' ? id : undefined
  })
}

/** Git takes one question a line. */
const isOnOneLine = (path: string) => isInside(path) && !path.includes('\n')

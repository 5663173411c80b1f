import { grouped } from '#renderer/model/lists/grouped.ts'
import { isPlainRecord, isText } from '#renderer/model/lists/plainData.ts'
import { readOnce } from '#shared/readOnce.ts'

import type { FolderFile } from './folderFile.ts'
import type { FolderSnapshot } from './folderSnapshot.ts'
import { readFrontMatter } from './frontMatter.ts'
import { jsonIn } from './jsonIn.ts'
import { scopeFiles } from './scopeFiles.ts'

/** What a reader takes under another name or keeps elsewhere, and what of a header only lists other files. */
const KEPT_ELSEWHERE = new Set([
  'activeDiagramId',
  'applicationId',
  'bright',
  'description',
  'diagrams',
  'logos',
  'platformCategory',
  'title',
  'version',
])

/**
 * Those of a scope's files that say more than its reading took in, such as a row without an id or a field that somebody
 * added by hand: written anew, they would lose it.
 */
export function partlyRead(files: readonly FolderFile[], scope: FolderSnapshot): readonly string[] {
  if (files.length === 0) return []
  const written = scopeFiles(scope)
  const again = new Map(written.map((file) => [file.path, file]))
  const beside = grouped(written, ({ path }) => [folderOf(path)])
  // Once only, since each file is compared with all that lie beside it.
  const contentIn = readOnce(contentOf)
  const isWhole = (file: FolderFile) => {
    const same = again.get(file.path)
    if (same?.text !== undefined && same.text === file.text) return true
    const said = contentOf(file)
    if (saysAll(same && contentIn(same), said)) return true
    // People choose names of their own for the files of records and boards.
    return (beside.get(folderOf(file.path)) ?? []).some((other) => saysAll(contentIn(other), said))
  }
  return files.filter((file) => !isWhole(file)).map(({ path }) => path)
}

const folderOf = (path: string) => path.slice(0, Math.max(path.lastIndexOf('/'), 0))

/** The fields of a file; nothing where it is no more than a text or a picture, which is read whole or not at all. */
function contentOf({ path, text }: FolderFile): unknown {
  if (text === undefined) return undefined
  if (path.endsWith('.json')) return jsonIn(text)
  if (!path.endsWith('.md')) return undefined
  const fields = [...readFrontMatter(text).fields].map(([key, value]) => [
    key,
    typeof value === 'object' ? value.map((row) => Object.fromEntries(row)) : value,
  ])
  return Object.fromEntries(fields) as unknown
}

/** Whether nothing of what was said is missing now. More may be said, since readers fill in what is absent. */
function saysAll(now: unknown, said: unknown): boolean {
  if (Array.isArray(said)) {
    const rows: readonly unknown[] = Array.isArray(now) ? now : []
    return said.every((row, at) => saysAll(rows[at], row) || rows.some((other) => saysAll(other, row)))
  }
  if (isPlainRecord(said)) {
    // Where there may be several now, an older file could hold one.
    if (Array.isArray(now)) return now.some((row) => saysAll(row, said))
    const fields = isPlainRecord(now) ? now : {}
    return Object.entries(said).every(
      ([key, value]) => KEPT_ELSEWHERE.has(key) || saysAll(fields[key], value),
    )
  }
  if (said === undefined || said === null || said === false || said === '') return true
  return plain(now) === plain(said) || Number(now) === Number(said)
}

const plain = (value: unknown) => (isText(value) ? value.trim() : JSON.stringify(value))

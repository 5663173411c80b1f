import { edgeRouteRows } from '#renderer/model/kinds/boardRoutes.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'
import { grouped } from '#renderer/model/lists/grouped.ts'
import { isPlainRecord, isText, isTextList } from '#renderer/model/lists/plainData.ts'
import { same } from '#renderer/model/lists/sameData.ts'
import { readOnce } from '#shared/readOnce.ts'

import type { FolderFile } from './folderFile.ts'
import type { FolderSnapshot } from './folderSnapshot.ts'
import { readFrontMatter } from './frontMatter.ts'
import { jsonIn } from './jsonIn.ts'
import { headedRecord } from './records/headedRecord.ts'
import { scopeFiles } from './scopeFiles.ts'

const whatever = () => true

/**
 * What a reader takes under another name or keeps elsewhere, and what of a header only lists other files: by where it
 * stands in its file, and only in a form that the reader takes.
 */
const KEPT_ELSEWHERE = new Map<string, (value: unknown) => boolean>([
  ['activeDiagramId', isText],
  ['applicationId', whatever],
  ['bright', whatever],
  ['diagrams', isTextList],
  ['elements.description', isText],
  ['elements.platformCategory', whatever],
  ['logos.file', isText],
  ['version', whatever],
])

/**
 * Those of a scope's files that say more than its reading took in, such as a row without an id or a field that somebody
 * added by hand: written anew for the `next` scope, they would lose it.
 */
export function partlyRead(
  files: readonly FolderFile[],
  scope: FolderSnapshot,
  next: FolderSnapshot,
): readonly string[] {
  if (files.length === 0) return []
  const written = scopeFiles({ ...scope, model: withRoutesAsKept(scope.model, next.model) })
  const again = new Map(written.map((file) => [file.path, file]))
  const beside = grouped(written, ({ path }) => [folderOf(path)])
  // Once only, since each file is compared with all that lie beside it.
  const contentIn = readOnce(contentOf)
  const isWhole = (file: FolderFile) => {
    const anew = again.get(file.path)
    if (anew?.text !== undefined && anew.text === file.text) return true
    if (file.path.endsWith('.json') && repeatsKey(file.text ?? '')) return false
    if (file.path.endsWith('.md') && readFrontMatter(file.text ?? '').saysMore) return false
    const said = contentOf(file)
    if (saysAll(anew && contentIn(anew), said)) return true
    // People choose names of their own for the files of records and boards.
    return (beside.get(folderOf(file.path)) ?? []).some((other) => saysAll(contentIn(other), said))
  }
  return files.filter((file) => !isWhole(file)).map(({ path }) => path)
}

/** Boards whose lines were routed since keep one route of each line, with the fields that routes have. */
function withRoutesAsKept(model: StoredModel, next: StoredModel): StoredModel {
  const boards = new Map(next.diagrams.map((board) => [board.id, board]))
  const diagrams = model.diagrams.map((board) => {
    const { geometry } = board
    const later = boards.get(board.id)
    if (!geometry?.routes || !later || same(geometry.routes, later.geometry?.routes)) return board
    return { ...board, geometry: { ...geometry, routes: edgeRouteRows([], geometry.routes) } }
  })
  return { ...model, diagrams }
}

/** Whether an object of the text has two values under one key, of which only the last is read. */
function repeatsKey(text: string): boolean {
  const content = jsonIn(text)
  if (content === undefined) return false
  const strings = text.match(/"(?:[^"\\]+|\\.)*"\s*:?/g) ?? []
  return strings.filter((each) => each.endsWith(':')).length > keysIn(content)
}

function keysIn(value: unknown): number {
  if (typeof value !== 'object' || value === null) return 0
  const held: readonly unknown[] = Object.values(value)
  return held.reduce((sum: number, each) => sum + keysIn(each), Array.isArray(value) ? 0 : held.length)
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
  // A title above a text that has a heading is not read.
  const title = headedRecord(text, path)?.title
  return { ...(title !== undefined && { title }), ...(Object.fromEntries(fields) as object) }
}

/** Whether nothing of what was said is missing now. More may be said, since readers fill in what is absent. */
function saysAll(now: unknown, said: unknown, at = ''): boolean {
  if (Array.isArray(said)) {
    const rows: readonly unknown[] = Array.isArray(now) ? now : []
    return said.every(
      (row, index) => saysAll(rows[index], row, at) || rows.some((other) => saysAll(other, row, at)),
    )
  }
  if (isPlainRecord(said)) {
    // Where there may be several now, an older file could hold one.
    if (Array.isArray(now)) return now.some((row) => saysAll(row, said, at))
    const fields = isPlainRecord(now) ? now : {}
    return Object.entries(said).every(([key, value]) => {
      const place = at === '' ? key : `${at}.${key}`
      return KEPT_ELSEWHERE.get(place)?.(value) || saysAll(fields[key], value, place)
    })
  }
  if (said === undefined || said === null || said === false || said === '') return true
  return plain(now) === plain(said) || Number(now) === Number(said)
}

const plain = (value: unknown) => (isText(value) ? value.trim() : JSON.stringify(value))

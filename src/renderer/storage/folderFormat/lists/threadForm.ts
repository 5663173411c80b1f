/*
 * Stores rows in one JSON file for each record they are about, and gathers them again. Writing
 * groups rows by the key of their record and names each file after that key. Reading takes the
 * record from the path, unless a row names one that fits the file name. The two directions depend
 * on each other: `about` may be left out of the rows only where the file name alone leads back to
 * the key.
 */
import type { RecordReference } from '#renderer/model/kinds/recordReference.ts'
import { isPlainRecord, isText } from '#renderer/model/lists/plainData.ts'
import { stableJson } from '#shared/files/stableJson.ts'
import { byId } from '#shared/order.ts'

import { fileNamesOf, idOfFileName, isNamedFor } from '../fileNameOf.ts'
import type { FolderFile, Taken } from '../folderFile.ts'
import { jsonIn } from '../jsonIn.ts'
import { jsonFileName, referenceKey } from '../layout.ts'
import { isRead } from './listForm.ts'

interface SaidAbout {
  readonly id: string
  readonly about: RecordReference
}

/** Rows that are about a record, one file for each record that has any. */
export interface ThreadForm<R extends SaidAbout> {
  readonly folder: string
  /** The record that a path names, where it is one of these files. */
  recordOf(path: string): RecordReference | undefined
  read(row: unknown, about: RecordReference): R | undefined
}

export function filesOfThreads<R extends SaidAbout>(
  { folder }: ThreadForm<R>,
  rows: readonly R[] = [],
): FolderFile[] {
  const threads = new Map<string, R[]>()
  for (const row of rows) {
    const key = referenceKey(row.about)
    const thread = threads.get(key)
    if (thread) thread.push(row)
    else threads.set(key, [row])
  }
  const names = fileNamesOf([...threads.keys()])
  return [...threads].map(([key, thread]) => {
    const name = names.get(key)!
    // Where the name does not turn back into the whole key, the rows must keep `about`, which
    // `aboutIn` then reads.
    const saysAll = idOfFileName(name) === key
    const said = saysAll ? thread.map(({ about: _about, ...row }) => row) : thread
    return { path: `${folder}/${name}.json`, text: stableJson(said) }
  })
}

export function rowsInThreads<R extends SaidAbout>(
  { recordOf, read }: ThreadForm<R>,
  files: readonly FolderFile[],
): Taken<R> {
  const records = new Map<string, R>()
  const taken: string[] = []
  // Sorted by path, so that the same row wins whatever order the files arrive in: the first one
  // with an id is kept.
  for (const { path, text } of files.toSorted((one, other) => byId(one.path, other.path))) {
    const named = recordOf(path)
    const rows = named && jsonIn(text)
    if (!named || !Array.isArray(rows)) continue

    const said = rows
      .flatMap((row) => read(row, aboutIn(row, path) ?? named) ?? [])
      .filter(({ id }) => !records.has(id))
    // The filter above knows only the ids of earlier files; this check catches an id repeated
    // within this one.
    for (const each of said) if (!records.has(each.id)) records.set(each.id, each)
    if (isRead(rows, said)) taken.push(path)
  }
  return { records: [...records.values()], taken }
}

/** Rows say themselves what they are about where that was too long for the name of their file. */
function aboutIn(row: unknown, path: string): RecordReference | undefined {
  const about = isPlainRecord(row) && isPlainRecord(row.about) ? row.about : {}
  const { kind, id } = about
  if (!isText(kind) || !isText(id)) return undefined
  // A row's own `about` counts only if the file is named for it; otherwise the caller falls back
  // to the record of the path.
  return isNamedFor(jsonFileName(path), referenceKey({ kind, id })) ? { kind, id } : undefined
}

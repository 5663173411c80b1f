import type { RecordReference } from '#renderer/model/lists/recordReference.ts'
import { stableJson } from '#shared/files/stableJson.ts'
import { byId } from '#shared/order.ts'

import { fileNamesOf } from '../fileNameOf.ts'
import type { FolderFile, Taken } from '../folderFile.ts'
import { jsonIn } from '../jsonIn.ts'
import { referenceKey } from '../layout.ts'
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
  const threads = new Map<string, Omit<R, 'about'>[]>()
  for (const { about, ...row } of rows) {
    const key = referenceKey(about)
    const thread = threads.get(key)
    if (thread) thread.push(row)
    else threads.set(key, [row])
  }
  const names = fileNamesOf([...threads.keys()])
  return [...threads].map(([key, thread]) => ({
    path: `${folder}/${names.get(key)}.json`,
    text: stableJson(thread),
  }))
}

export function rowsInThreads<R extends SaidAbout>(
  { recordOf, read }: ThreadForm<R>,
  files: readonly FolderFile[],
): Taken<R> {
  const records = new Map<string, R>()
  const taken: string[] = []
  for (const { path, text } of files.toSorted((one, other) => byId(one.path, other.path))) {
    const about = recordOf(path)
    const rows = about && jsonIn(text)
    if (!about || !Array.isArray(rows)) continue

    const said = rows.flatMap((row) => read(row, about) ?? []).filter(({ id }) => !records.has(id))
    for (const each of said) if (!records.has(each.id)) records.set(each.id, each)
    if (isRead(rows, said)) taken.push(path)
  }
  return { records: [...records.values()], taken }
}

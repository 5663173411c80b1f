import type { FolderFile, Taken } from '../folderFile.ts'
import { jsonIn } from '../jsonIn.ts'
import type { Reader } from './readers.ts'

/** A list that lies whole in one file. */
export interface ListForm<R> {
  readonly path: string
  readonly read: Reader<R>
  /** What tells the rows apart. Somebody who settled a merge may have left two of one: the first counts. */
  idOf(record: R): string
}

export function listIn<R>({ path, read, idOf }: ListForm<R>, files: readonly FolderFile[]): Taken<R> {
  const rows = jsonIn(files.find((file) => file.path === path)?.text)
  if (!Array.isArray(rows)) return { records: [], taken: [] }

  const records = rows.flatMap((row) => read(row) ?? [])
  return {
    records: firstOfEach(records, idOf),
    taken: isRead(rows, records) ? [path] : [],
  }
}

export const ownId = ({ id }: { readonly id: string }): string => id

/** Whether a file can be written over: not where it held rows and none of them was understood. */
export function isRead(rows: readonly unknown[], records: readonly unknown[]): boolean {
  return rows.length === 0 || records.length > 0
}

export function firstOfEach<R>(records: readonly R[], idOf: (record: R) => string): R[] {
  const met = new Set<string>()
  return records.filter((record) => {
    const isFirst = !met.has(idOf(record))
    met.add(idOf(record))
    return isFirst
  })
}

import { byId } from '#shared/order.ts'

import type { FolderFile, Taken } from '../folderFile.ts'
import { isDirectlyIn, recordFileName } from '../layout.ts'

/** How the records of a kind lie in a scope folder, each in a file of its own. */
export interface RecordForm<R> {
  /** Whether a file of the format may hold such a record. */
  holds(path: string): boolean
  /** The record in a file; nothing where there is none that can be understood. */
  read(text: string, path: string): R | undefined
  write(record: R): string
  /** Where each of the records lies, no two in one place. */
  paths(records: readonly R[]): readonly string[]
  order(one: R, other: R): number
}

interface Numbered {
  readonly id: string
  readonly number: number
  readonly title: string
}

/** How numbered records lie that share one folder. */
export function numberedForm<R extends Numbered>(
  folder: string,
  { read, write }: Pick<RecordForm<R>, 'read' | 'write'>,
): RecordForm<R> {
  return {
    holds: (path) => isDirectlyIn(folder, path),
    read,
    write,
    paths: (records) => numberedPaths(records, () => folder),
    order: byNumber,
  }
}

export function byNumber(one: Numbered, other: Numbered): number {
  return one.number - other.number || byId(one.id, other.id)
}

/** Two branches may each have made a record of one number and title: the second in order of id is numbered on. */
export function numberedPaths<R extends Numbered>(
  records: readonly R[],
  folderOf: (record: R) => string,
): readonly string[] {
  const taken = new Map<string, R>()
  const paths = new Map<R, string>()
  for (const record of records.toSorted((one, other) => byId(one.id, other.id))) {
    const stem = `${folderOf(record)}/${recordFileName(record).slice(0, -'.md'.length)}`
    let path = `${stem}.md`
    for (let next = 2; taken.has(path); next += 1) path = `${stem}-${next}.md`
    taken.set(path, record)
    paths.set(record, path)
  }
  return records.map((record) => paths.get(record)!)
}

export function recordFiles<R>(form: RecordForm<R>, records: readonly R[] = []): FolderFile[] {
  const paths = form.paths(records)
  return records.map((record, at) => ({ path: paths[at]!, text: form.write(record) }))
}

/** The records in a scope's files. Of several files with one id that under the record's own name counts. */
export function recordsIn<R extends { readonly id: string }>(
  form: RecordForm<R>,
  files: readonly FolderFile[],
): Taken<R> {
  const found = new Map<string, { readonly record: R; readonly path: string }>()
  const named = files.filter(({ path }) => form.holds(path))
  for (const { path, text } of named.toSorted((one, other) => byId(one.path, other.path))) {
    const record = text === undefined ? undefined : form.read(text, path)
    const held = record && found.get(record.id)
    if (record && (!held || (isOwnFile(form, { record, path }) && !isOwnFile(form, held)))) {
      found.set(record.id, { record, path })
    }
  }

  const read = [...found.values()]
  return {
    records: read.map(({ record }) => record).toSorted((one, other) => form.order(one, other)),
    taken: read.map(({ path }) => path),
  }
}

function isOwnFile<R>(form: RecordForm<R>, { record, path }: { readonly record: R; readonly path: string }) {
  return form.paths([record])[0] === path
}

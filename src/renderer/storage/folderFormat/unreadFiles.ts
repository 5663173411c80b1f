import { grouped } from '#renderer/model/lists/grouped.ts'
import { isPlainRecord, isText } from '#renderer/model/lists/plainData.ts'
import { byId } from '#shared/order.ts'

import type { FolderFile } from './folderFile.ts'
import type { FolderSnapshot } from './folderSnapshot.ts'
import { readFrontMatter } from './frontMatter.ts'
import { jsonIn } from './jsonIn.ts'
import {
  DIAGRAMS_FOLDER,
  LIST_FILES,
  LOGOS_FOLDER,
  MODEL_FILE,
  isCitationsPath,
  isDirectlyIn,
  isEvaluationPath,
  isFormatPath,
  isThreadPath,
  numberInPath,
} from './layout.ts'
import { listOfFile, recordListsIn } from './recordFamilies.ts'
import type { ScopeHeader } from './scopeHeader.ts'

interface Reading {
  readonly files: readonly FolderFile[]
  /** The files that are there and would not read. */
  readonly failed: readonly string[]
  /** The files that gave something to the scope. */
  readonly taken: ReadonlySet<string>
  readonly header: ScopeHeader
}

type LeftOut = Pick<FolderSnapshot, 'unread' | 'unreadable' | 'unreadRecords'>

/** What a reading left out of the scope, so that nobody writes over it unknowing. */
export function unreadFiles({ files, failed, taken, header }: Reading): LeftOut {
  const untaken = files.filter(({ path }) => !taken.has(path) && isFormatPath(path))
  const damaged = untaken.filter(isDamagedList)
  const logos = logoPathsIn(header)
  const missed = failed.filter((path) => path === MODEL_FILE || isListPath(path) || logos.has(path))

  const unread = sorted([...failed, ...untaken.map(({ path }) => path)])
  const unreadable = sorted([...missed, ...damaged.map(({ path }) => path)])
  const broken = [...failed, ...untaken.filter(isBrokenRecord).map(({ path }) => path)]
  const unreadRecords = byList(broken.filter((path) => !unreadable.includes(path)))
  return {
    ...(unread.length > 0 && { unread }),
    ...(unreadable.length > 0 && { unreadable }),
    ...(unreadRecords.size > 0 && { unreadRecords: Object.fromEntries(unreadRecords) }),
  }
}

/** As a merge left open breaks it. What others keep there in a form of their own is none of ours. */
function isBrokenRecord(file: FolderFile): boolean {
  const { path, text = '' } = file
  if (path.endsWith('.json')) return jsonIn(text) === undefined
  const { fields, isHalfMerged } = readFrontMatter(text)
  // Another file may hold the same record.
  return isHalfMerged === true || (fields.has('id') && recordListsIn([file]).taken.length === 0)
}

function byList(paths: readonly string[]) {
  const rows = paths.map((file) => ({ file, number: numberInPath(file) ?? 0 }))
  return grouped(rows, ({ file }) => {
    const list = isDirectlyIn(DIAGRAMS_FOLDER, file) ? 'diagrams' : listOfFile(file)
    return list === undefined ? [] : [list]
  })
}

const sorted = (paths: readonly string[]) => [...new Set(paths)].toSorted(byId)

/** Whether a scope cannot be understood without the file, once it is there. */
function isListPath(path: string): boolean {
  return LIST_FILES.includes(path) || isThreadPath(path) || isCitationsPath(path) || isEvaluationPath(path)
}

function isDamagedList({ path, text }: FolderFile): boolean {
  if (path === MODEL_FILE) return true
  if (!isListPath(path)) return false
  return isEvaluationPath(path) ? !isPlainRecord(jsonIn(text)) : !Array.isArray(jsonIn(text))
}

function logoPathsIn({ logos }: ScopeHeader): ReadonlySet<string> {
  const rows = Array.isArray(logos) ? logos.filter(isPlainRecord) : []
  return new Set(rows.flatMap(({ file }) => (isText(file) ? [`${LOGOS_FOLDER}/${file}`] : [])))
}

import { jsonRecordIn } from './jsonIn.ts'

export const OLDER_SCOPE_FILE = 'project.json'
export const OLDER_GROUP_FILE = 'group.json'

const OLDER_VERSIONS: readonly unknown[] = [3, 4]
const GROUP_KEYS: readonly string[] = ['name', 'client', 'description', 'links']

/** Whether a path of a scope folder is that of an older header; other tools have files of these names too. */
export function isSupersededPath(path: string): boolean {
  return path === OLDER_SCOPE_FILE || path === OLDER_GROUP_FILE
}

/** Whether a file is the header of a scope as earlier versions wrote it. */
export function isOlderHeader(path: string, text: string): boolean {
  const header = isSupersededPath(path) ? jsonRecordIn(text) : undefined
  if (!header) return false
  if (path === OLDER_SCOPE_FILE) return OLDER_VERSIONS.includes(header.formatVersion)

  const keys = Object.keys(header)
  return keys.length > 0 && keys.every((key) => GROUP_KEYS.includes(key))
}

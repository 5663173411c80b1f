import { SCOPE_FORMAT_VERSION } from '#shared/files/scopeFormatVersion.ts'

import type { FolderFile } from '../../folderFormat/folderFile.ts'
import { SCOPE_FILE } from '../../folderFormat/layout.ts'
import { plainText } from '../../folderFormat/plainText.ts'
import { scopeFiles } from '../../folderFormat/scopeFiles.ts'
import { scopeFromFolder } from '../../folderFormat/scopeFromFolder.ts'
import { folderFormatVersion } from '../../folderFormat/scopeHeader.ts'

/**
 * The records whose files say already what is to be written, in somebody else's words or under a name that they chose.
 * Written anew such a file would lose whatever this format has no place for. Answers the file of each by the path at
 * which it would be written.
 */
export function asTheyStand(
  held: readonly FolderFile[],
  produced: readonly FolderFile[],
): ReadonlyMap<string, string> {
  const stays = new Map<string, string>()
  const header = held.find(({ path }) => path === SCOPE_FILE)
  // An earlier version may have meant something else by the same words.
  if (!header?.text || folderFormatVersion(header.text) !== SCOPE_FORMAT_VERSION) return stays

  const wanted = new Map(produced.map((file) => [file.path, file]))
  const present = new Set(held.map(({ path }) => path))
  for (const file of held) {
    if (!file.path.endsWith('.md') || isSameFile(file, wanted.get(file.path))) continue
    const alone = scopeFromFolder([BARE_HEADER, file], '')
    const record = alone && scopeFiles(alone).find(({ path }) => path.endsWith('.md'))
    if (!record || !isSameFile(record, wanted.get(record.path))) continue
    const isFree = !present.has(record.path) && !wanted.has(file.path)
    if (record.path === file.path || isFree) stays.set(record.path, file.path)
  }
  return stays
}

/** The scope's own may hold many pictures, and would be read for every record. */
const BARE_HEADER = { path: SCOPE_FILE, text: '{}' }

/** A checkout may have given a file other line ends; that is no change. */
export function isSameFile(one: FolderFile | undefined, other: FolderFile | undefined): boolean {
  if (one?.text !== undefined && other?.text !== undefined) {
    return plainText(one.text) === plainText(other.text)
  }
  const [bytes, others] = [one?.bytes, other?.bytes]
  return (
    bytes !== undefined && bytes.length === others?.length && bytes.every((byte, at) => byte === others[at])
  )
}

import { SCOPE_FORMAT_VERSION } from '#shared/files/scopeFormatVersion.ts'

import type { FolderFile } from '../../folderFormat/folderFile.ts'
import { SCOPE_FILE } from '../../folderFormat/layout.ts'
import { plainText } from '../../folderFormat/plainText.ts'
import { scopeFiles } from '../../folderFormat/scopeFiles.ts'
import { scopeFromFolder } from '../../folderFormat/scopeFromFolder.ts'
import { folderFormatVersion } from '../../folderFormat/scopeHeader.ts'
import type { ReadScope } from './scopeReading.ts'

/**
 * The files that a save leaves as somebody else wrote them, under the names that they gave them, because what they say
 * has not changed. Written anew they would lose whatever this format has no place for.
 */
export function asTheyStand(
  { scope, files }: ReadScope,
  produced: readonly FolderFile[],
  unread: ReadonlySet<string>,
): { readonly held: ReadonlySet<string>; readonly produced: ReadonlySet<string> } {
  const stays = { held: new Set<string>(), produced: new Set<string>() }
  const header = files.find(({ path }) => path === SCOPE_FILE)
  // An earlier version may say the same in other words.
  if (!scope || !header?.text || folderFormatVersion(header.text) !== SCOPE_FORMAT_VERSION) return stays

  const unchanged = unchangedFiles(scopeFiles(scope), produced)
  const present = new Set(files.map(({ path }) => path))
  for (const path of unchanged) if (present.has(path) && !unread.has(path)) stays.produced.add(path)

  const own = new Set(produced.map(({ path }) => path))
  for (const file of files) {
    if (own.has(file.path) || unread.has(file.path)) continue
    const alone = scopeFromFolder([header, file], scope.path)
    const named = alone && scopeFiles(alone).find(({ path }) => path.endsWith('.md'))?.path
    if (named === undefined || present.has(named) || !unchanged.has(named) || stays.produced.has(named))
      continue
    stays.held.add(file.path)
    stays.produced.add(named)
  }
  return stays
}

function unchangedFiles(before: readonly FolderFile[], after: readonly FolderFile[]): ReadonlySet<string> {
  const was = new Map(before.map((file) => [file.path, file]))
  return new Set(after.filter((file) => isSameFile(was.get(file.path), file)).map(({ path }) => path))
}

/** A checkout may have given a file other line ends; that is no change. */
export function isSameFile(held: FolderFile | undefined, next: FolderFile): boolean {
  if (next.text !== undefined) {
    return held?.text !== undefined && plainText(held.text) === plainText(next.text)
  }
  return held?.bytes?.length === next.bytes.length && held.bytes.every((byte, at) => byte === next.bytes[at])
}

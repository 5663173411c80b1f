import type { FolderFile } from './folderFile.ts'
import type { FolderSnapshot } from './folderSnapshot.ts'
import { foldFolderToFormat5 } from './foldOlderFolder.ts'
import { SCOPE_FILE } from './layout.ts'
import { scopeFromFolder } from './scopeFromFolder.ts'

/** The scope of a folder in this format or an older one. `failed` are the files that are there and would not read. */
export function openScopeFolder(
  files: readonly FolderFile[],
  path: string,
  failed: readonly string[] = [],
): FolderSnapshot | undefined {
  // A damaged header is to be mended, not replaced by an older one that was left beside it.
  const isCurrent = files.some((file) => file.path === SCOPE_FILE) || failed.includes(SCOPE_FILE)
  const current = isCurrent ? files : foldFolderToFormat5(files)
  return current && scopeFromFolder(current, path, failed)
}

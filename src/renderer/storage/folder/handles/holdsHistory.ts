import type { DirectoryHandleLike } from './directoryHandle.ts'
import { entriesOf } from './folderFiles.ts'

/** Whether a repository, or a work tree of one, lies anywhere in the folder. It is somebody's work, and not ours to carry. */
export async function holdsHistory(folder: DirectoryHandleLike): Promise<boolean> {
  const entries = await entriesOf(folder)
  if (entries.some(({ name }) => name.toLowerCase() === '.git')) return true
  for (const entry of entries) if (entry.kind === 'directory' && (await holdsHistory(entry))) return true
  return false
}

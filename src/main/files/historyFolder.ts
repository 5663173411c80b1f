import { readdir } from 'node:fs/promises'
import { join } from 'node:path'

/** Characters that some file systems leave out when they compare names. */
const HFS_IGNORED = /[\u200C-\u200F\u202A-\u202E\u206A-\u206F\uFEFF]/g

/** Whether some file system takes this name for that of a git history; Windows also knows it by a short name. */
export const isHistoryName = (name: string): boolean =>
  /^(\.git|git~\d+)[. ]*(:|$)/i.test(name.replaceAll(HFS_IGNORED, ''))

/** Whether a git history lies in the folder, at any depth. */
export async function holdsHistory(folder: string): Promise<boolean> {
  const entries = await readdir(folder, { withFileTypes: true }).catch(() => [])
  if (entries.some(({ name }) => isHistoryName(name))) return true

  for (const entry of entries) {
    if (entry.isDirectory() && (await holdsHistory(join(folder, entry.name)))) return true
  }
  return false
}

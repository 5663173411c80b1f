import type { HostHistory } from '../git/folderGit.ts'
import { fromHost } from '../handles/crossedFromMain.ts'
import type { FolderSync } from '../opening/folderOpening.ts'

/** The folder's git as far as it speaks with a remote, which the host runs. */
export function desktopSync(git: HostHistory, root: string): FolderSync {
  return {
    available: () => fromHost(git.available()),
    keeping: () => fromHost(git.isRepository(root)),
    pull: () => fromHost(git.pull(root)),
    push: () => fromHost(git.push(root)),
    resolve: (side) => fromHost(git.resolve(root, side)),
    record: async (subject) => (await fromHost(git.snapshot(root, subject))) !== undefined,
    keepOut: () => fromHost(git.excludeLocal(root)),
  }
}

import type { SyncOutcome } from '#bridge/channels/history.ts'

import { fastForward } from './fastForward.ts'
import { keepingLocalFiles } from './localFiles.ts'
import { answered } from './syncOutcome.ts'
import { withTheirs } from './withTheirs.ts'

/** Takes what the remote has beyond the folder. Changes nothing where the two have parted. */
export const pull = (root: string): Promise<SyncOutcome> =>
  answered(
    withTheirs(root, async (theirs) => {
      const hasMerged = await keepingLocalFiles(root, theirs, () => fastForward(root, theirs))
      return hasMerged ? 'done' : 'diverged'
    }),
  )

import { listeners } from '#shared/listeners.ts'

const TREE_WITHIN_MS = 10_000

/**
 * After each new connection nothing is sent before the tree has been read: while it was down, scopes may have been filed
 * elsewhere, and another one may stand at the old path.
 */
export function treeFirst(readTree: () => Promise<unknown>) {
  const known = listeners()
  let isKnown = false
  /** How often the connection came or went. */
  let turns = 0

  return {
    isKnown: () => isKnown,
    /** From then on what waits can go out. */
    onKnown: known.add,
    async heardConnection(isUp: boolean): Promise<void> {
      const turn = (turns += 1)
      isKnown = false
      if (!isUp) return
      // One that cannot be read, or not soon, holds back no work: the server refuses what has no scope any more.
      const late = new Promise((end) => setTimeout(end, TREE_WITHIN_MS))
      await Promise.race([readTree().catch(() => {}), late])
      // The next connection reads it anew.
      if (turn !== turns) return
      isKnown = true
      known.tell()
    },
  }
}

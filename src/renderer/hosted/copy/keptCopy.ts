import type { ScopeFrame } from '#shared/protocol/frames.ts'

import { type KeptIndex, keptIndex } from './keptIndex.ts'
import { type KeptScopes, keptScopes } from './keptScopes.ts'
import { type KeptTree, keptTree } from './keptTree.ts'
import { type Vouching, vouching } from './vouching.ts'

const OWN_STEPS_KEPT = 1000

/**
 * What a server has told this page. It answers without a request while the connection lasts on which the server
 * would tell of a change; after that it only saves sending again what has not changed.
 */
export interface KeptCopy extends KeptIndex, KeptScopes, KeptTree, Pick<Vouching, 'mark'> {
  /** With the connection come the newest steps of all scopes, by their ids. */
  connected(isUp: boolean, scopes?: Readonly<Record<string, number>>): void
  /** What a change moved, wherever it was made. */
  scope(frame: ScopeFrame): void
  /** The page has sent these steps past its session. */
  applied(stepIds: readonly string[]): void
  isOwn(stepId: string): boolean
  /** Somebody else may not be shown what one person could read. */
  wipe(): void
}

export function keptCopy(): KeptCopy {
  const vouches = vouching()
  const { scopesMoved, scopesWelcomed, wipeScopes, ...scopes } = keptScopes(vouches)
  const { indexHeard, wipeIndex, ...index } = keptIndex(vouches)
  const { scopesChanged, wipeTree, ...tree } = keptTree(vouches)
  let own: readonly string[] = []
  return {
    ...scopes,
    ...index,
    ...tree,
    mark: vouches.mark,
    connected(isUp, newest = {}) {
      vouches.connected(isUp)
      scopesWelcomed(isUp ? newest : {})
    },
    scope(frame) {
      scopesMoved(frame.scopes)
      scopesChanged(new Set(frame.scopes.map(({ id }) => id)))
      if (frame.tree) tree.treeMoved()
      indexHeard(frame.index)
    },
    applied: (stepIds) => void (own = [...own, ...stepIds].slice(-OWN_STEPS_KEPT)),
    isOwn: (stepId) => own.includes(stepId),
    wipe() {
      wipeScopes()
      wipeIndex()
      wipeTree()
      own = []
    },
  }
}

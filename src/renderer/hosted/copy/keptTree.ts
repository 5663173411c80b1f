import type { ScopeNode, ScopeTree } from '#renderer/model/repositories/repositories.ts'

import { type Mark, UNVOUCHED, type Vouching } from './vouching.ts'

/** The tree of scopes as a page has read it. */
export interface KeptTree {
  keepTree(tree: ScopeTree, etag: string | undefined, mark: Mark): void
  /** The server has said that it still stands. */
  vouchTree(mark: Mark): void
  /** Nothing where the server has to be asked. */
  treeNow(): ScopeTree | undefined
  /** Whoever vouches for it. */
  treeHeld(): ScopeTree | undefined
  treeTag(): string | undefined
  treeMoved(): void
}

interface FollowedTree extends KeptTree {
  /** Changes have landed in these scopes just now. */
  scopesChanged(ids: ReadonlySet<string>): void
  wipeTree(): void
}

export function keptTree(vouches: Vouching): FollowedTree {
  let held:
    | { readonly tree: ScopeTree; readonly etag: string | undefined; readonly stamp: number }
    | undefined
  const stampFor = (mark: Mark) => vouches.stamp(mark, mark.tree === vouches.moved.tree)
  return {
    keepTree: (tree, etag, mark) => void (held = { tree, etag, stamp: stampFor(mark) }),
    vouchTree(mark) {
      if (held) held = { ...held, stamp: stampFor(mark) }
    },
    treeNow: () => (held && vouches.isVouched(held.stamp) ? held.tree : undefined),
    treeHeld: () => held?.tree,
    treeTag: () => held?.etag,
    treeMoved() {
      vouches.moved.tree += 1
      if (held) held = { ...held, stamp: UNVOUCHED }
    },
    scopesChanged(ids) {
      if (!held) return
      const updatedAt = new Date().toISOString()
      const following = (node: ScopeNode): ScopeNode => ({
        ...node,
        ...(ids.has(node.id) && { updatedAt }),
        children: node.children.map(following),
      })
      held = { ...held, tree: { ...held.tree, root: following(held.tree.root) } }
    },
    wipeTree: () => void (held = undefined),
  }
}

import type { PlatformTree } from '../elements/hosting.ts'
import type { TreeIndex } from './treeIndex.ts'

/** The platforms of all scopes, as the rules of one scope ask for them. */
export function platformTreeOf(index: Pick<TreeIndex, 'lookup'>): Required<PlatformTree> {
  return {
    parentOf: (id) => index.lookup(id)?.parentId,
    outsideOf: (id) => index.lookup(id)?.outside,
    archetypeOf: (id) => index.lookup(id)?.platformArchetype,
    retiredOf: (id) => index.lookup(id)?.retired,
    lifeOf(id) {
      const entry = index.lookup(id)
      return entry && { lifecycle: 'live', ...entry }
    },
  }
}

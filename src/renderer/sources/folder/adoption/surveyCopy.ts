import { holdsWorkBeyondItsName, nodesOf } from '#renderer/model/repositories/readScopes.ts'
import type { Repositories, ScopeNode } from '#renderer/model/repositories/repositories.ts'

import { differencesBetween, holdsNothing } from './scopeDifferences.ts'

/** Whether there is anything to copy. */
export async function holdsWork({ scopes }: Pick<Repositories, 'scopes'>): Promise<boolean> {
  const { root, unreadable = [] } = await scopes.tree()
  if (unreadable.length > 0) return true
  for (const node of nodesOf(root)) {
    const state = await scopes.state(node.id).catch(() => undefined)
    if (!state || holdsWorkBeyondItsName(state, node)) return true
  }
  return false
}

/** What a copy from the browser into a folder would meet. */
export async function surveyCopy(
  from: Repositories,
  into: Repositories,
): Promise<{
  /** How many scopes there are to copy. */
  readonly total: number
  /** Where the folder holds other work already. */
  readonly differs: readonly string[]
}> {
  const held = await nodesByAddress(into)
  const differs: string[] = []
  let total = 0
  for (const node of nodesOf((await from.scopes.tree()).root)) {
    const state = await from.scopes.state(node.id).catch(() => undefined)
    if (state && !holdsWorkBeyondItsName(state, node)) continue
    total += 1
    const there = held.get(node.address)
    const theirs = state && there && (await into.scopes.state(there.id))
    if (theirs && !holdsNothing(theirs, state) && differencesBetween(state, theirs).length > 0) {
      differs.push(node.address)
    }
  }
  return { total, differs }
}

export async function nodesByAddress({
  scopes,
}: Pick<Repositories, 'scopes'>): Promise<ReadonlyMap<string, ScopeNode>> {
  return new Map(nodesOf((await scopes.tree()).root).map((node) => [node.address, node]))
}

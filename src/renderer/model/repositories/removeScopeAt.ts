import { ShellError } from '#shared/words/shellError.ts'

import { isScopeBelow } from '../kinds/scopePaths.ts'
import { nodeAt, nodesOf } from './readScopes.ts'
import type { ScopeRepository } from './repositories.ts'
import { landed } from './scopeWork.ts'

interface RemovalAsked {
  /** The revision that the caller read. */
  readonly expects?: string
  /** Refuses a scope with others below it. */
  readonly leafOnly?: boolean
}

/** Removes a scope with all below it. Answers the addresses that are gone, or nothing where there was no scope. */
export async function removeScopeAt(
  scopes: ScopeRepository,
  path: string,
  { expects, leafOnly = false }: RemovalAsked = {},
): Promise<readonly string[] | undefined> {
  const { root, unreadable = [] } = await scopes.tree()
  const node = nodeAt(root, path)
  if (!node) return undefined

  const holdsOthers = node.children.length > 0 || unreadable.some((each) => isScopeBelow(each, path))
  if (leafOnly && holdsOthers) throw new ShellError('shell.scopeHasChildren')

  const { removed } = landed(await scopes.remove(node.id, expects, { leafOnly }), { path })
  const gone = new Set(removed)
  return nodesOf(node)
    .filter(({ id }) => gone.has(id))
    .map(({ address }) => address)
}

import { byId } from '#shared/order.ts'
import { ShellError } from '#shared/words/shellError.ts'

import { ROOT_SCOPE, isWithinScope } from '../kinds/scopePaths.ts'
import { afterMove, readdressScope } from '../scopes/carryAddresses.ts'
import { carryModel } from '../scopes/carryModel.ts'
import { changeScope } from './changeScopes.ts'
import { whenLanded } from './holdWrite.ts'
import {
  type ModelAt,
  type ScopeSnapshot,
  modelsOf,
  nodeAt,
  nodesOf,
  readScope,
  snapshotOf,
} from './readScopes.ts'
import { refusalOf } from './refusalTags.ts'
import type { IndexRepository, ScopeNode, ScopeRepository } from './repositories.ts'
import { landed } from './scopeWork.ts'

/** Hears of each scope that names the moved one, whether it now names it where it is. */
export interface Carrying {
  carried(address: string): void
  refused(address: string, key: string): void
}

/** What is refused then waits for another try by itself. */
const TELLS_NOBODY: Carrying = { carried() {}, refused() {} }

/** Moves a scope with all below it and carries every reference to them along. */
export async function moveScope(
  scopes: ScopeRepository,
  index: IndexRepository,
  from: string,
  to: string,
  expects?: string,
  carrying?: Carrying,
): Promise<ScopeSnapshot | undefined> {
  const { root } = await scopes.tree()
  const moved = nodeAt(root, from)
  if (!moved) return undefined

  const naming = carriedBy(modelsOf(await index.read()), from, to, topicsNaming(root, from))

  const before = await scopes.state(moved.id)

  const carryAlong = async (told = carrying) => {
    for (const address of naming.map(afterMove(from, to))) {
      try {
        const carried = await changeScope(scopes, address, (scope) => readdressScope(scope, from, to))
        if (carried) told?.carried(address)
      } catch (cause) {
        if (!told) throw cause
        told.refused(address, cause instanceof ShellError ? cause.key : 'common.pick.notWritten')
      }
    }
  }
  try {
    landed(await scopes.move(moved.id, to, expects, naming), { path: to })
  } catch (cause) {
    whenLanded(scopes, refusalOf(cause), () => void carryAlong(TELLS_NOBODY))
    throw cause
  }
  await carryAlong()
  try {
    return await readScope(scopes, to)
  } catch (cause) {
    // Whoever hears of each scope has been told of a lost connection, and the move itself stands.
    if (!carrying) throw cause
    return before && snapshotOf({ ...before, address: to })
  }
}

/** The topics that are relevant to a scope or to one below it. */
export function topicsNaming(root: ScopeNode, from: string): string[] {
  return nodesOf(root)
    .filter(({ relevantTo = [] }) => relevantTo.some(({ path }) => isWithinScope(path, from)))
    .map(({ address }) => address)
}

/** The scopes that name something within a moved one: those outside it first, then those that move with it. */
export function carriedBy(
  models: readonly ModelAt[],
  from: string,
  to: string,
  topics: readonly string[],
): string[] {
  if (from === ROOT_SCOPE || from === to) return []

  const naming = models.filter(({ model }) => names(model, from)).map(({ path }) => path)
  const addresses = [...new Set([...naming, ...topics])].toSorted(byId)
  const moving = addresses.filter((address) => isWithinScope(address, from))
  return [...addresses.filter((address) => !moving.includes(address)), ...moving]
}

const names = (model: object, scope: string) =>
  [...scopesNamed(model)].some((path) => isWithinScope(path, scope))

/** The address of every scope that the records of a model name. */
export function scopesNamed(model: object): ReadonlySet<string> {
  const named = new Set<string>()
  carryModel(model, (path) => {
    named.add(path)
    return path
  })
  return named
}

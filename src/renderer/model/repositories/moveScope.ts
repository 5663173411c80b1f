import { byId } from '#shared/order.ts'
import { ShellError } from '#shared/words/shellError.ts'

import { ROOT_SCOPE, isWithinScope } from '../kinds/scopePaths.ts'
import { afterMove, readdressScope } from '../scopes/carryAddresses.ts'
import { carryModel } from '../scopes/carryModel.ts'
import { changeScope } from './changeScopes.ts'
import { whenLanded } from './holdWrite.ts'
import { type ModelAt, modelsOf, nodeAt, nodesOf } from './readScopes.ts'
import { refusalOf } from './refusalTags.ts'
import type { IndexRepository, ScopeNode, ScopeRepository } from './repositories.ts'
import { landed } from './scopeWork.ts'

/** Hears of each scope that names the moved one, whether it now names it where it is. */
export interface Carrying {
  carried(address: string): void
  refused(address: string, key: string): void
}

/** Moves a scope with all below it and carries every reference to them along. Answers false where there is none. */
export async function moveScope(
  scopes: ScopeRepository,
  index: IndexRepository,
  from: string,
  to: string,
  carrying?: Carrying,
): Promise<boolean> {
  const { root } = await scopes.tree()
  const moved = nodeAt(root, from)
  if (!moved) return false

  const naming = carriedBy(modelsOf(await index.read()), from, to, topicsNaming(root, from))

  const carryAlong = async (told?: Carrying) => {
    for (const address of naming.map(afterMove(from, to))) {
      try {
        const carried = await changeScope(scopes, address, (scope) => readdressScope(scope, from, to))
        if (carried) told?.carried(address)
      } catch (cause) {
        // The move itself stands, and this waits for another try.
        told?.refused(address, cause instanceof ShellError ? cause.key : 'common.pick.notWritten')
      }
    }
  }
  try {
    landed(await scopes.move(moved.id, to, undefined, naming), { path: to })
  } catch (cause) {
    whenLanded(scopes, refusalOf(cause), () => void carryAlong())
    throw cause
  }
  await carryAlong(carrying)
  return true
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

import { byId } from '#shared/order.ts'
import { ShellError } from '#shared/words/shellError.ts'

import type { Command } from '../commands/command.ts'
import { ROOT_SCOPE, isWithinScope } from '../kinds/scopePaths.ts'
import { afterMove, readdressScope } from '../scopes/carryAddresses.ts'
import { carryModel } from '../scopes/carryModel.ts'
import { changeScope, changeScopes } from './changeScopes.ts'
import { countWrite, makeWhole } from './countWrite.ts'
import { type ModelAt, type ScopeSnapshot, modelsOf, nodeAt, nodesOf } from './readScopes.ts'
import type { IndexRepository, ScopeNode, ScopeRepository } from './repositories.ts'
import { isRefused, landed } from './scopeWork.ts'
import { repositoryBeneath } from './watchRepositories.ts'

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

  const summary = { key: 'work.refusedMoveScope' }
  const moving = makeWhole(scopes, summary, async () => {
    const answer = await repositoryBeneath(scopes).move(moved.id, to, undefined, naming)
    // An earlier try may have landed unheard, and what names the scope is still to follow.
    const isThere = isRefused(answer) && nodeAt((await scopes.tree()).root, to)?.id === moved.id
    if (!isThere) landed(answer, { path: to })
    await carryInto(
      scopes,
      naming.map(afterMove(from, to)),
      (scope) => readdressScope(scope, from, to),
      carrying,
    )
    return true
  })
  return countWrite(scopes, moving)
}

type Carry = (scope: ScopeSnapshot) => readonly Command[]

/**
 * All in one write where that lands. One by one, half of a large organisation takes minutes, and whoever closes the page
 * meanwhile leaves the rest naming a place that is gone. So they go only where one of them keeps the others.
 */
async function carryInto(
  scopes: ScopeRepository,
  addresses: readonly string[],
  carry: Carry,
  told: Carrying | undefined,
): Promise<void> {
  const together = await changeScopes(
    repositoryBeneath(scopes),
    addresses,
    (read) => new Map(Array.from(read, ([address, scope]) => [address, carry(scope)])),
  ).catch(() => undefined)
  if (together) return addresses.forEach((address) => told?.carried(address))

  for (const address of addresses) {
    try {
      if (await changeScope(scopes, address, carry)) told?.carried(address)
    } catch (cause) {
      // The move itself stands, and this waits for another try.
      told?.refused(address, cause instanceof ShellError ? cause.key : 'common.pick.notWritten')
    }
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

import type { Values } from '#shared/words/interpolate.ts'
import { ShellError } from '#shared/words/shellError.ts'

import type { Command } from '../commands/command.ts'
import { isStandIn } from '../elements/standIns.ts'
import { scopesServed, scopesWith, scopesWithout } from '../organisation/servedScopes.ts'
import { typeFollowing } from '../organisation/typeFollowing.ts'
import { changeScopes } from '../repositories/changeScopes.ts'
import type { ScopeRepository } from '../repositories/repositories.ts'
import { typedByUnitType } from '../scopes/typeChoice.ts'
import type { TreeIndex } from './treeIndex.ts'

interface ServingGiven {
  readonly scopes: ScopeRepository
  readonly index: Pick<TreeIndex, 'organisation' | 'scopeTypes' | 'units'>
  writable(path: string): boolean
  readonly today: string
}

export type Served =
  | {
      readonly unit: string
      /** The scope that keeps the unit. */
      readonly keptIn: string
      /** The unit type that the scope has taken with it. */
      readonly scopeType?: string
      /** False where it stood so already. */
      readonly written: boolean
      readonly refused?: undefined
    }
  | {
      readonly refused: string
      readonly scope?: string
      /** What the words of the refusal fill in. */
      readonly params?: Values | undefined
    }

/** Lets a unit serve a scope, or stop: in the scope that keeps the unit and in the one that is served, or in neither. */
export async function serveScopeBy(
  { scopes, index, writable, today }: ServingGiven,
  path: string,
  unit: string,
  serving = true,
): Promise<Served> {
  const filedIn = filedInBy(index)
  const keptIn = filedIn(unit)
  if (keptIn === undefined) return { refused: 'command.gone' }

  const organisation = index.organisation()
  const unitTypeId = organisation.units.find(({ id }) => id === unit)?.unitTypeId
  const scopeTypes = index.scopeTypes()
  const scopeType = serving
    ? typeFollowing({ organisation, scopeTypes, filedIn }, path, unitTypeId, today)
    : undefined
  const wanted = scopeType === undefined ? [keptIn] : [keptIn, path]
  const unwritable = wanted.find((scope) => !writable(scope))
  if (unwritable !== undefined) return { refused: 'shell.scopeReadOnly', scope: unwritable }

  let written = false
  try {
    const changed = await changeScopes(scopes, wanted, (read) => {
      const commands = new Map<string, Command[]>([[keptIn, []]])
      const own = read.get(keptIn)?.model.elements.find((each) => each.id === unit && !isStandIn(each))
      // The screen may be behind: without a list of its own, a unit serves the scope that keeps it.
      if (own && scopesServed(own, () => keptIn).includes(path) !== serving) {
        const served = serving ? scopesWith(own, path, () => keptIn) : scopesWithout(own, path)
        commands.get(keptIn)?.push({ type: 'element.update', id: unit, patch: { scopes: served } })
      }
      if (scopeType !== undefined && read.get(path)?.unitTypeId !== scopeType) {
        const typed = { type: 'scope.describe', patch: typedByUnitType(scopeType) }
        commands.set(path, [...(commands.get(path) ?? []), typed])
      }
      written = [...commands.values()].some((each) => each.length > 0)
      return commands
    })
    if (!changed) return { refused: 'shell.scopeGone' }
  } catch (cause) {
    if (cause instanceof ShellError) return { refused: cause.key, params: cause.params }
    throw cause
  }
  return { unit, keptIn, written, ...(scopeType !== undefined && { scopeType }) }
}

/** The scope that keeps each unit. */
export function filedInBy({ units }: Pick<TreeIndex, 'units'>): (unitId: string) => string | undefined {
  const kept = new Map(units().map(({ scope, unit }) => [unit.id, scope]))
  return (unitId) => kept.get(unitId)
}

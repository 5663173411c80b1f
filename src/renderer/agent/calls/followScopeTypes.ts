import type { Command } from '#renderer/model/commands/command.ts'
import type { Model } from '#renderer/model/kinds/workingModel.ts'
import { isPlainRecord, isText } from '#renderer/model/lists/plainData.ts'
import { typeFollowing } from '#renderer/model/organisation/typeFollowing.ts'
import { isUnit } from '#renderer/model/organisation/units.ts'
import { given } from '#shared/given.ts'

import type { AgentSession } from '../session/agentSession.ts'
import { organisationSeenHere } from '../writes/organisationSeenHere.ts'

/** A scope that takes the type of a unit which now serves it. */
export interface ScopeToType {
  readonly scope: string
  readonly unitTypeId: string
  readonly unitType?: string
}

/** What follows in other scopes from a change that says which scopes a unit serves. `model` is the one after it. */
export function scopesToType(
  command: Command,
  model: Model,
  { scope, tree, today }: Pick<AgentSession, 'scope' | 'today' | 'tree'>,
): readonly ScopeToType[] {
  const unit = model.elements.get(servingNamed(command) ?? '')
  if (!unit?.scopes?.length || !isUnit(unit)) return []

  const { organisation, scopePaths, scopeTypes, unitAt } = organisationSeenHere({ scope, model, tree })
  const serving = { organisation, scopeTypes, filedIn: (id: string) => unitAt(id)?.scope }
  return unit.scopes.flatMap((path) => {
    const unitTypeId = scopePaths.has(path)
      ? typeFollowing(serving, path, unit.unitTypeId, today())
      : undefined
    if (unitTypeId === undefined) return []
    const unitType = organisation.unitTypes.find(({ id }) => id === unitTypeId)?.name
    return [given({ scope: path, unitTypeId, unitType })]
  })
}

/** The id of the element whose scopes the command says. */
function servingNamed({ type, commands, element, id, patch }: Command): string | undefined {
  if (type === 'transaction' && Array.isArray(commands)) {
    const [first] = commands as readonly Command[]
    return first && servingNamed(first)
  }
  const [said, named] = type === 'element.create' ? [element, element] : [patch, { id }]
  if (!isPlainRecord(said) || !said.scopes || !isPlainRecord(named)) return undefined
  return isText(named.id) ? named.id : undefined
}

/** Types the scopes, and says in words for the agent which it could not. */
export async function followScopeTypes(scopes: readonly ScopeToType[], session: AgentSession) {
  if (scopes.length === 0) return {}
  const typeByPath = new Map(scopes.map(({ scope, unitTypeId }) => [scope, unitTypeId]))
  // The unit's own change stands either way, and must not be told as failed.
  const set = (await session.followScopeTypes?.(typeByPath).catch(() => [])) ?? []
  const left = scopes.filter(({ scope }) => !set.includes(scope)).map(({ scope }) => scope)
  return {
    scopeTypes: scopes.map((each) => ({ ...each, set: set.includes(each.scope) })),
    ...(left.length > 0 && {
      hint: `${left.join(', ')}: the type was not set here; Served by on the scope's home, or its settings, sets it`,
    }),
  }
}

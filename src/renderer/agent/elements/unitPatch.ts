import type { Element } from '#renderer/model/kinds/element.ts'
import type { Slot } from '#renderer/model/kinds/reportingLine.ts'
import { isScopeBelow } from '#renderer/model/kinds/scopePaths.ts'
import { isServable } from '#renderer/model/organisation/servedScopes.ts'
import { flattenScopes, isListed } from '#renderer/model/treeIndex/scopeTree.ts'
import { type AgentRefusal, refused } from '#shared/agentTools/agentAnswer.ts'
import { given } from '#shared/given.ts'

import type { WriteView } from '../session/toolView.ts'
import { operatingModelSeen } from '../writes/operatingModelSeen.ts'
import { wrong } from '../writes/wrong.ts'
import { type ElementArguments, type FieldReader } from './fieldReader.ts'

/** What makes an actor a unit, and the scopes that it serves or that a function is handed to. */
export const unitPatch: FieldReader = ({ unitTypeId, scopes, extraSlots }, held, view) => {
  const refusal =
    (unitTypeId && unitTypeRefusal(unitTypeId, held, view)) ||
    (scopes && scopesRefusal(scopes, held, view)) ||
    (extraSlots && slotsRefusal(extraSlots, view))
  if (refusal) return refusal
  return {
    ...(unitTypeId !== undefined && { unitTypeId: unitTypeId || undefined }),
    ...(scopes !== undefined && { scopes: orNone([...new Set(scopes)].filter(isServable)) }),
    ...(extraSlots !== undefined && { extraSlots: orNone((extraSlots ?? []).map(slotOf)) }),
  }
}

const orNone = <Value>(list: readonly Value[]) => (list.length > 0 ? list : undefined)

function unitTypeRefusal(id: string, { kind }: Element, view: WriteView): AgentRefusal | undefined {
  if (kind !== 'actor') return wrong('only an actor has a unit type: it makes the actor a unit')
  const types = operatingModelSeen(view)?.unitTypes
  return !types || types.some((type) => type.id === id)
    ? undefined
    : refused('agent.unknownId', `unit type ${id}`)
}

/** Only what is new is checked: a scope that went since may stay named until somebody takes it off. */
function scopesRefusal(
  paths: readonly string[],
  { kind, scopes: held = [] }: Element,
  { scope, tree }: WriteView,
): AgentRefusal | undefined {
  const listing = tree.listing()
  const isWhole = isListed(listing) && !listing.unreadable?.length
  const listed = new Set(flattenScopes(listing).map(({ path }) => path))
  for (const [at, path] of paths.entries()) {
    if (!isServable(path) || held.includes(path)) continue
    if (isWhole && !listed.has(path)) return refused('agent.unknownScope', `scopes[${at}]: ${path}`)
    if (kind !== 'actor' && !isScopeBelow(path, scope)) {
      return wrong(
        `scopes[${at}]: ${path} — a function is handed to the scopes below the one that defines it`,
      )
    }
  }
  return undefined
}

type SlotSaid = NonNullable<ElementArguments['extraSlots']>[number]

function slotsRefusal(slots: readonly SlotSaid[], view: WriteView): AgentRefusal | undefined {
  const roles = operatingModelSeen(view)?.roles
  for (const [at, slot] of slots.entries()) {
    const { role, min, max } = slotOf(slot)
    if (roles && !roles.some(({ id }) => id === role)) {
      return refused('agent.unknownId', `extraSlots[${at}]: role ${role}`)
    }
    if (max !== undefined && max < min) {
      return wrong(`extraSlots[${at}]: max ${max} is less than min ${min}`)
    }
  }
  return undefined
}

function slotOf({ roleId, min, max }: SlotSaid): Slot {
  return { role: roleId ?? '', min: min ?? 0, ...given({ max: max ?? undefined }) }
}

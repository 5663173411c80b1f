import type { GroupedPickerOption } from '#renderer/kit/fields/pickerList.tsx'
import { isStandIn } from '#renderer/model/elements/standIns.ts'
import { recordsById } from '#renderer/model/kinds/remembered.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'
import { scopesServed } from '#renderer/model/organisation/servedScopes.ts'
import { servesDomainOn } from '#renderer/model/organisation/servingUnits.ts'
import { isUnit } from '#renderer/model/organisation/units.ts'
import { scopeTrail } from '#renderer/model/scopes/scopeTrail.ts'
import { organisationHere } from '#renderer/model/treeIndex/organisationHere.ts'
import type { TreeIndex } from '#renderer/model/treeIndex/treeIndex.ts'
import { type ScopeWords, unitChoices } from '#renderer/records/scopeFields/servingChoices.ts'

interface Asked extends ScopeWords {
  readonly index: TreeIndex
  readonly scope: string
  readonly model: StoredModel
  readonly day: string
}

/** Who may answer for the functions and steps of a scope. */
export interface ResponsibleAnswer {
  /** The units of the organisation, then the other actors of the scope. */
  readonly choices: readonly GroupedPickerOption[]
  name(id: string): string | undefined
  /** Whether a unit is there for the scope that defines the function. Whoever is no unit always is. */
  serves(actorId: string, functionId: string): boolean
  /** Nothing for an actor that is no unit. */
  unit(actorId: string): AnsweringUnit | undefined
}

export interface AnsweringUnit {
  readonly name: string
  /** The scope that keeps its record. */
  readonly keptIn?: string
  readonly serves: readonly { readonly scope: string; readonly name: string }[]
}

export function sheetResponsible({ index, scope, model, day, ...words }: Asked): ResponsibleAnswer {
  const { organisation, unitAt } = organisationHere(index, scope, model)
  const filedIn = (unitId: string) => unitAt(unitId)?.scope
  const others = model.elements.filter((element) => element.kind === 'actor' && !isUnit(element))
  const definingScope = (functionId: string) => {
    const held = recordsById(model.elements).get(functionId)
    if (held && !isStandIn(held)) return scope
    return index.lookup(functionId)?.master ?? held?.ref ?? scope
  }
  return {
    choices: [
      ...unitChoices({ organisation, filedIn, day, ...words }),
      ...others.map(({ id, name }) => ({ id, label: name, group: words.s('common.pick.otherActors') })),
    ],
    name: (id) => unitAt(id)?.name ?? index.lookup(id)?.name,
    serves: (actorId, functionId) =>
      unitAt(actorId) === undefined ||
      servesDomainOn(organisation, actorId, definingScope(functionId), day, filedIn),
    unit(actorId) {
      const unit = recordsById(organisation.units).get(actorId)
      const keptIn = filedIn(actorId)
      return (
        unit && {
          name: unit.name,
          ...(keptIn !== undefined && { keptIn }),
          serves: scopesServed(unit, filedIn).map((served) => ({
            scope: served,
            name: scopeTrail(served, words.nameOfScope),
          })),
        }
      )
    },
  }
}

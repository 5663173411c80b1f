import type { AnsweredBy } from '#renderer/diagram/inspectors/element/inspectorArguments.ts'
import { isStandIn } from '#renderer/model/elements/standIns.ts'
import type { Element } from '#renderer/model/kinds/element.ts'
import { holdersIn } from '#renderer/model/kinds/holders.ts'
import { isBlankRef, pickedPerson } from '#renderer/model/kinds/personReference.ts'
import { ROOT_SCOPE } from '#renderer/model/kinds/scopePaths.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'
import { ruleRole } from '#renderer/model/organisation/servingUnits.ts'
import type { IndexEntry } from '#renderer/model/treeIndex/indexEntry.ts'
import type { TreeIndex } from '#renderer/model/treeIndex/treeIndex.ts'

export interface OpenModel {
  readonly scope: string
  readonly model: StoredModel
  readonly index: TreeIndex
  readonly today: string
}

/** Who answers for an element beyond what its record says here. */
export function answeredByOf(element: Element, at: OpenModel): AnsweredBy | undefined {
  const { index, today } = at
  const master = isStandIn(element) ? index.lookup(element.id) : undefined
  const { owner, partyId } = master ?? element
  const masterOwner = master && ownerThere(master, index)
  const written = masterOwner === undefined ? undefined : { owner: masterOwner }
  if (element.kind !== 'application' || !isBlankRef(owner) || !partyId) return written

  const { roles, operatingRules } = operatingModelNow(at)
  const role = ruleRole(operatingRules, 'applicationOwner')
  if (role === undefined) return written
  const holders = holdersIn({ ...index.organisation(), roles }, role, partyId, today)
  if (holders.length === 0) return written
  return {
    ...written,
    workedOut: {
      people: holders.map(({ person }) => pickedPerson(person)),
      role: roles.find(({ id }) => id === role)?.name ?? role,
      unit: index.lookup(partyId)?.name ?? partyId,
    },
  }
}

/** As the scope that defines an element names it: a unit before a person. */
function ownerThere({ kind, owner, partyId }: IndexEntry, index: TreeIndex) {
  if (kind === 'application' && partyId) return index.lookup(partyId)?.name ?? partyId
  return isBlankRef(owner) ? undefined : owner
}

/** The organisation's own model may be ahead of the index. */
export function operatingModelNow({ scope, model, index }: Omit<OpenModel, 'today'>) {
  if (scope !== ROOT_SCOPE) return index.operatingModel()
  const { roles = [], operatingRules = [], unitTypes = [] } = model
  return { roles, operatingRules, unitTypes }
}

import type { Finding } from '../checks/finding.ts'
import { provable } from '../checks/provable.ts'
import { isGoneOn } from '../elements/liveness.ts'
import { ownerDetailSaidOn } from '../elements/standIns.ts'
import type { Element } from '../kinds/element.ts'
import { relationWords } from '../kinds/relation.ts'
import { recordsById } from '../kinds/remembered.ts'
import { ROOT_SCOPE } from '../kinds/scopePaths.ts'
import type { StoredModel } from '../kinds/workingModel.ts'
import { isUnit } from '../organisation/units.ts'
import { scopeOnDay } from '../sheets/scopeOnDay.ts'
import { unmappedFunctions } from '../sheets/unmappedFunctions.ts'
import { scopesHolding } from '../treeIndex/indexEntry.ts'
import type { TreeIndex } from '../treeIndex/treeIndex.ts'
import { causesOverObservationsBelow, observationsAboutGone } from './analysisFindings.ts'
import { drawnIn } from './drawnIn.ts'
import { operatingModelFindings } from './operatingModelFindings.ts'
import { isUnattributed } from './registerFindings.ts'

interface OpenScope {
  readonly scope: string
  readonly model: StoredModel
  readonly index: TreeIndex
  readonly day: string
}

/** What only the model of a scope itself can tell, while it is open. */
export function documentFindings({ scope, model, index, day }: OpenScope): readonly Finding[] {
  const held = recordsById(model.elements)
  const heldIds = new Set(held.keys())
  const findings = [
    ...model.elements.flatMap((element) => findingsOnElement(element, { scope, model, index, day })),
    ...danglingEnds({ scope, model, index }),
    ...functionFindings({ scope, model, index, day }),
    ...drawingLinkFindings(scope, model, heldIds),
    ...causesOverObservationsBelow(scope, model, index),
    ...observationsAboutGone(scope, model, heldIds, index),
    ...(scope === ROOT_SCOPE ? operatingModelFindings(model, day) : []),
  ]
  return provable(findings, index.unread())
}

type Read = Pick<OpenScope, 'scope' | 'model' | 'index'>

function findingsOnElement(element: Element, { scope, model, index, day }: OpenScope): readonly Finding[] {
  const { id, name, ref, kind } = element
  const about = { scope, id, name }
  const master = index.lookup(id)?.master
  if (ref !== undefined) {
    const fields = ownerDetailSaidOn(element)
    return fields.length === 0
      ? []
      : [{ key: 'check.ownedElsewhere', ...about, fields, scopes: [master ?? ref] }]
  }
  // Nobody draws or answers for what is gone.
  if (isGoneOn(element, day)) return []
  // What was only just made is in no index yet.
  const isMaster = (master ?? scope) === scope
  return [
    ...(kind === 'application' && isMaster && isUnattributed(element)
      ? [{ key: 'check.unattributed', ...about } as const]
      : []),
    // Every unit stands on the organisation chart, which mostly is a view of a scope above.
    ...(isMaster && !isUnit(element) && !drawnIn(model, id)
      ? [{ key: 'check.notDrawn', ...about, information: true } as const]
      : []),
  ]
}

/** The functions that no scope below carries, and those that nobody and nothing does. */
function functionFindings({ scope, model, index, day }: OpenScope): readonly Finding[] {
  const on = scopeOnDay({ scope, model, index, day })
  const about = (key: Finding['key'], functions: readonly Element[]) =>
    functions.map(({ id, name }) => ({ key, scope, id, name }))
  const uncovered = model.elements.filter(
    ({ id, kind }) => kind === 'function' && !on.isGone(id) && on.coverage(id).coverage === 'uncovered',
  )
  return [
    ...about('check.unmapped', unmappedFunctions(model.elements, on.takenUp)),
    ...about('check.uncovered', uncovered),
  ]
}

/** The ends of lines at which nothing stands. */
export function danglingEnds({ scope, model, index }: Read): readonly Finding[] {
  const held = recordsById(model.elements)
  const isThere = (id: string) => {
    const entry = index.lookup(id)
    // What the index has of the open scope itself is older than its model.
    return held.has(id) || (entry !== undefined && scopesHolding(entry).some((path) => path !== scope))
  }
  const nameOf = (id: string) => held.get(id)?.name ?? index.lookup(id)?.name ?? id
  const found = model.relations.flatMap((relation) =>
    [relation.sourceId, relation.targetId]
      .filter((end) => !isThere(end))
      .map((end) => ({
        key: 'check.danglingEnd' as const,
        scope,
        id: relation.id,
        name: relationWords(relation, nameOf),
        fields: [end],
      })),
  )
  return provable(found, index.unread())
}

function drawingLinkFindings(
  scope: string,
  { diagrams }: StoredModel,
  held: ReadonlySet<string>,
): readonly Finding[] {
  return diagrams.flatMap(({ id: view, name, drawing }) =>
    (drawing?.links ?? [])
      .filter(({ elementId }) => !held.has(elementId))
      .map(({ shapeId, elementId }) => ({
        key: 'check.drawingLinkMissing' as const,
        scope,
        id: `${view}:${shapeId}`,
        view,
        name,
        fields: [elementId],
      })),
  )
}

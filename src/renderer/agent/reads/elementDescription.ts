import { formatObservationNumber } from '#renderer/model/analysis/labels.ts'
import { liveObservations, toneOf } from '#renderer/model/analysis/observationStates.ts'
import { hostingOf } from '#renderer/model/elements/hosting.ts'
import { livenessOf } from '#renderer/model/elements/liveness.ts'
import { isStandIn } from '#renderer/model/elements/standIns.ts'
import type { Element } from '#renderer/model/kinds/element.ts'
import type { Observation } from '#renderer/model/kinds/observation.ts'
import type { RelationType } from '#renderer/model/kinds/relation.ts'
import { isScopeBelow } from '#renderer/model/kinds/scopePaths.ts'
import { groupsOf, placedOn } from '#renderer/model/kinds/workingBoard.ts'
import {
  decisionList,
  observationList,
  type StoredModel,
  storedForm,
} from '#renderer/model/kinds/workingModel.ts'
import { unindex } from '#renderer/model/lists/indexed.ts'
import { byNumber } from '#renderer/model/repositories/analysisIndex.ts'
import {
  consumersOf,
  describeLeverage,
  type KnownElsewhere,
  leverageOf,
  platformsBehind,
} from '#renderer/model/technology/leverage.ts'
import { asDefined } from '#renderer/model/treeIndex/asDefined.ts'
import { holdsOn } from '#renderer/model/treeIndex/indexOnDay.ts'
import { platformTreeOf } from '#renderer/model/treeIndex/platformTreeOf.ts'

import type { ReadView } from '../session/toolView.ts'
import { connectionLines, decisionLine, namedIn } from './recordLines.ts'

/** All that is known of one element. */
export function elementDescription(element: Element, view: ReadView): object {
  const { id, parentId } = element
  const { model } = view
  const rows = unindex(model.relations, model.order.relations)
  return {
    ...asDefined(view.tree.index(), element),
    standIn: isStandIn(element),
    identity: identityOf(id, view),
    ...ofItsKind(element, view),
    parent: parentId === undefined ? undefined : model.elements.get(parentId)?.name,
    connections: rows
      .filter(({ sourceId, targetId }) => sourceId === id || targetId === id)
      .map(connectionLines(view)),
    drawnOn: drawnOn(id, view),
    decisions: byNumber(decisionList(model))
      .filter(({ subjectId }) => subjectId === id)
      .map((decision) => decisionLine(decision, false)),
    observations: observationsAbout(id, view),
  }
}

/** Which scopes speak of the element; nothing for one that is in no stored scope yet. */
function identityOf(id: string, { tree }: ReadView): object | undefined {
  const entry = tree.index().lookup(id)
  if (!entry) return undefined
  const { master, declarations, drawnIn, conflict, stale } = entry
  return { master, declarations, drawnIn, conflict, ...(stale.length > 0 && { stale }) }
}

function ofItsKind(element: Element, view: ReadView): object {
  switch (element.kind) {
    case 'function':
      return functionSide(element, view)
    case 'application':
    case 'component':
      return applicationSide(element, view)
    case 'platformService':
      return serviceSide(element, view)
    case 'platform':
      return platformSide(element, view)
    default:
      return {}
  }
}

function functionSide(element: Element, { scope, tree }: ReadView): object {
  const { master = isStandIn(element) ? undefined : scope, drawnIn = [] } =
    tree.index().lookup(element.id) ?? {}
  return {
    ...(!isStandIn(element) && { domains: element.scopes ?? [] }),
    claimedBy: master === undefined ? [] : drawnIn.filter((path) => isScopeBelow(path, master)),
  }
}

function applicationSide({ id, kind }: Element, view: ReadView): object {
  const { model, tree } = view
  const stored = holdingToday(view)
  const named = namedIn(view)
  const components =
    kind === 'application'
      ? stored.elements.filter((part) => part.kind === 'component' && part.parentId === id)
      : []
  const { platformIds, ...hosting } = hostingOf(stored, id)
  const uses = [id, ...components.map((part) => part.id)].flatMap((user) =>
    stored.relations
      .filter(({ type, sourceId }) => type === 'uses' && sourceId === user)
      .map(({ targetId }) => {
        const ref = model.elements.get(targetId)?.ref
        return {
          ...named(targetId),
          ...(ref !== undefined && { where: tree.index().lookup(targetId)?.master ?? ref }),
          ...(user !== id && { through: user }),
        }
      }),
  )
  const elsewhere = rowsElsewhere(view, [...uses.map((used) => used.id), ...platformIds])
  const leverage = leverageOf(stored, id, elsewhere)
  return {
    runsOn: { platforms: platformIds.map(named), ...hosting },
    uses,
    leverages: describeLeverage(leverage, (each) => named(each).name),
  }
}

function serviceSide({ id }: Element, view: ReadView): object {
  const stored = holdingToday(view)
  const known = rowsElsewhere(view, [id])
  const maintainers = [...stored.relations, ...(known.elsewhere ?? [])].filter(
    ({ type, targetId }) => type === 'assigned' && targetId === id,
  )
  const named = namedIn(view)
  return {
    maintainedBy: [...new Set(maintainers.map(({ sourceId }) => sourceId))].map(named),
    realisedBy: platformsBehind(stored, id, known).map(named),
    consumers: consumersOf(stored, id, known).map(named),
  }
}

function platformSide({ id, parentId }: Element, view: ReadView): object {
  const named = namedIn(view)
  const targets = (type: RelationType) =>
    holdingToday(view).relations.flatMap((row) =>
      row.type === type && row.sourceId === id ? [row.targetId] : [],
    )
  return {
    realises: targets('realises').map(named),
    partOf: parentId === undefined ? undefined : named(parentId),
  }
}

/** The scope with the lines that hold today; the others say how things were, or will be. */
function holdingToday({ model, today, tree }: ReadView): StoredModel {
  const stored = storedForm(model)
  const { thereOn } = livenessOf(stored, platformTreeOf(tree.index()))
  return { ...stored, relations: stored.relations.filter((line) => thereOn(line, today)) }
}

/** What other scopes say of these elements today. */
function rowsElsewhere({ scope, today, tree }: ReadView, ids: readonly string[]): KnownElsewhere {
  const index = tree.index()
  const holds = holdsOn(index, today)
  const rows = ids.flatMap((id) => index.rowsOf(id).filter((row) => row.scope !== scope && holds(row)))
  return { elsewhere: [...new Set(rows.map(({ relation }) => relation))], tree: platformTreeOf(index) }
}

function drawnOn(id: string, { model }: ReadView): readonly object[] {
  return unindex(model.diagrams, model.order.diagrams).flatMap((diagram) => {
    const placed = placedOn(diagram, id)
    if (!placed) return []
    const { id: _id, group, ...place } = placed
    const domainGroup = group === undefined ? undefined : (groupsOf(diagram).get(group)?.name ?? group)
    return [{ diagramId: diagram.id, name: diagram.name, elementId: id, ...place, domainGroup }]
  })
}

/** The open ones: of this scope first, then of those below. */
function observationsAbout(id: string, { scope, model, tree }: ReadView): readonly object[] {
  const aboutIt = (observations: readonly Observation[]) =>
    byNumber(liveObservations(observations).filter(({ about = [] }) => about.includes(id)))
  const line = (observation: Observation) => ({
    id: observation.id,
    label: formatObservationNumber(observation.number),
    title: observation.title,
    tone: toneOf(observation),
  })
  return [
    ...aboutIt(observationList(model)).map(line),
    ...tree
      .index()
      .analysisBelow(scope)
      .flatMap((below) => aboutIt(below.observations).map((each) => ({ ...line(each), scope: below.scope }))),
  ]
}

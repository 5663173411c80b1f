/*
 * Answers an agent's questions about the open scope: its summary, diagrams, elements, connections
 * and contradicting dates. Arguments that name a record are resolved first, and a refusal found
 * there is returned as the answer before any listing starts. Lists are walked in the model's
 * stored order, or in the diagram's member order for elements of one diagram, then filtered and
 * turned into lines by recordLines. Nothing here changes the model; what a call needs comes in
 * with the view.
 */
import { DATE_CHECK } from '#renderer/model/checks/checkCatalogue.ts'
import { provable } from '#renderer/model/checks/provable.ts'
import type { Element } from '#renderer/model/kinds/element.ts'
import type { Diagram } from '#renderer/model/kinds/workingBoard.ts'
import { type Model, storedForm, transitionList } from '#renderer/model/kinds/workingModel.ts'
import { unindex } from '#renderer/model/lists/indexed.ts'
import { matchesQuery } from '#renderer/model/lists/searchStems.ts'
import { findings } from '#renderer/model/plans/dateFindings.ts'
import { portsOf } from '#renderer/model/plans/interfacePorts.ts'
import { transitionLabel } from '#renderer/model/plans/planStatus.ts'
import { asDefined } from '#renderer/model/treeIndex/asDefined.ts'
import { platformTreeOf } from '#renderer/model/treeIndex/platformTreeOf.ts'
import { scopeAt } from '#renderer/model/treeIndex/scopeTree.ts'
import { type AgentAnswer, type AgentRefusal, json } from '#shared/agentTools/agentAnswer.ts'

import type { CallArguments } from '../calls/call.ts'
import type { ReadView } from '../session/toolView.ts'
import { elementNotHere } from '../writes/elementNotHere.ts'
import { recordNamed } from '../writes/recordNamed.ts'
import { elementDescription } from './elementDescription.ts'
import { connectionLines, diagramLine, elementLine } from './recordLines.ts'

/** What a scope holds, in brief. */
export function currentProject(_args: object, view: ReadView): AgentAnswer {
  const { model, scope, tree, activeDiagramId, ancestorDecisions, revision } = view
  const { name, description, order } = model
  // A scope that the listing lacks leaves client and links undefined instead of throwing.
  const { client, links } = scopeAt(tree.listing(), scope) ?? {}
  // Decisions counts the scope's own and those that come from above: 3 kept here and 2 from
  // ancestors give 5. The other counts are of this scope alone.
  return json({
    name,
    path: scope,
    description,
    client,
    links,
    elements: order.elements.length,
    connections: order.relations.length,
    diagrams: diagramLines(view),
    decisions: order.decisions.length + ancestorDecisions.length,
    activeDiagramId,
    revision,
  })
}

export function diagramsList(_args: object, view: ReadView): AgentAnswer {
  return json({ diagrams: diagramLines(view) })
}

/**
 * Both the summary and the diagram list go through here, so a diagram reads the same in either.
 * The order array decides the sequence, not the map.
 */
const diagramLines = ({ model: { diagrams, order }, activeDiagramId }: ReadView) =>
  unindex(diagrams, order.diagrams).map((diagram) => diagramLine(diagram, activeDiagramId))

/**
 * The filters add up: an element must pass each one that was given. The diagram is resolved before
 * the parent, so when both ids are unknown the answer is the refusal for the diagram.
 */
export function elementsList(
  { diagramId, parentId, kind, query }: CallArguments<'elements.list'>,
  view: ReadView,
): AgentAnswer {
  const { model } = view
  const diagram = asked(diagramId, (id) => diagramAsked(id, model))
  // Undefined means that no diagram was asked for, which is no refusal; hence the test for a value
  // before the test for the refusal key.
  if (diagram && 'refusal' in diagram) return diagram
  const parent = asked(parentId, (id) => elementAsked(id, view))
  if (parent && 'refusal' in parent) return parent

  // A diagram narrows the elements to its members and lends their order. The parent filter keeps
  // direct children only: with a holding b and b holding c, asking for parent a yields b and not
  // c.
  const elements = unindex(model.elements, diagram?.order.members ?? model.order.elements).filter(
    (element) =>
      (!kind || element.kind === kind) &&
      (!parent || element.parentId === parent.id) &&
      matchesQuery(query ?? '', [element.name, element.category, element.vendor, element.technology]),
  )
  // The index is fetched once for the whole list. The filters above saw the model's own element,
  // while the line is made from what asDefined returns for it.
  const index = view.tree.index()
  return json({ elements: elements.map((element) => elementLine(asDefined(index, element), view)) })
}

export function elementDescribe({ id }: CallArguments<'element.describe'>, view: ReadView): AgentAnswer {
  const element = elementAsked(id, view)
  return 'refusal' in element ? element : json(elementDescription(element, view))
}

/**
 * One end is enough to match an element, but a diagram must hold both ends. With element a and a
 * diagram of a and b, the line a to b stays, while a to c and b to c drop out.
 */
export function connectionsList(
  { diagramId, elementId }: CallArguments<'connections.list'>,
  view: ReadView,
): AgentAnswer {
  const { model } = view
  const diagram = asked(diagramId, (id) => diagramAsked(id, model))
  if (diagram && 'refusal' in diagram) return diagram
  const element = asked(elementId, (id) => elementAsked(id, view))
  if (element && 'refusal' in element) return element

  const rows = unindex(model.relations, model.order.relations).filter(
    ({ sourceId, targetId }) =>
      (!element || sourceId === element.id || targetId === element.id) &&
      (!diagram || (diagram.members.has(sourceId) && diagram.members.has(targetId))),
  )
  // The plan map and the line maker are each built once here, and the function that comes back
  // then runs per row.
  return json({ connections: rows.map(connectionLines(view, plansDating(model))) })
}

/** By line, the plan that moves it: by that the line ends, or begins as the twin of another. */
function plansDating(model: Model) {
  // Ports are worked out on the stored form, so it is made once, ahead of the loop over plans.
  // Where two plans move the same line, the later one in the list wins, since a Map keeps the last
  // value for a key.
  const stored = storedForm(model)
  return new Map(
    transitionList(model)
      .filter(({ status }) => status !== 'abandoned')
      .flatMap((plan) => {
        // One object is shared by the lines of a plan. A port from r1 to r2 gives two entries, r1
        // and r2, both with this value; a port without a successor gives r1 alone, and one without
        // a day gives none.
        const said = { planId: plan.id, plan: transitionLabel(plan) }
        return portsOf(stored, plan)
          .filter(({ on }) => on !== undefined)
          .flatMap(({ from, to }) => [from, ...(to ? [to] : [])].map(({ id }) => [id, said] as const))
      }),
  )
}

export function roadmapCheck(_args: object, { model, tree, today }: ReadView): AgentAnswer {
  const index = tree.index()
  // What the index could not read is passed to provable along with the findings, and is also told
  // in the answer when there is any, so that the agent knows what the check did not see.
  const unread = index.unread()
  const found = findings({ model: storedForm(model), today, platformTree: platformTreeOf(index) })
  return json({
    findings: provable(
      found.map((finding) => ({ key: DATE_CHECK[finding.kind], ...finding })),
      unread,
    ),
    ...(unread.length > 0 && { unread }),
    note: 'These are contradictions between dates. They cannot tell you whether a landscape is out of date.',
  })
}

/**
 * Null, undefined and an empty id all count as not asked. The result has three cases: undefined
 * for no filter, a refusal, or the record itself.
 */
function asked<Found>(id: string | null | undefined, find: (id: string) => Found): Found | undefined {
  return id ? find(id) : undefined
}

function diagramAsked(id: string, { diagrams }: Model): Diagram | AgentRefusal {
  return recordNamed('diagram', id, (said) => diagrams.get(said))
}

/**
 * Only the open model is searched. A miss hands the whole view to elementNotHere, which words the
 * refusal, so callers must test for the refusal key before they use the result as an element.
 */
export function elementAsked(id: string | null, view: ReadView): Element | AgentRefusal {
  return view.model.elements.get(id ?? '') ?? elementNotHere(id, view)
}

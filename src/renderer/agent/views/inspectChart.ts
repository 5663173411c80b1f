/*
 * Turns an organisation chart or a Conway map into plain objects for an agent. Both readings start
 * at unitsSeen, which settles the day and the units in view from the diagram and the tree index.
 * The chart then goes through orgChart and is told as nested units. The Conway map goes through
 * conwayInputHere and conwayMap and is told as groups, interactions, crossing lines and findings.
 * People are given by their ids, never by a name field.
 */
import { checkEntry } from '#renderer/model/checks/checkCatalogue.ts'
import { findingCheck } from '#renderer/model/findings/findingKeys.ts'
import { recordsById } from '#renderer/model/kinds/remembered.ts'
import { isDay } from '#renderer/model/kinds/storedDays.ts'
import type { Diagram } from '#renderer/model/kinds/workingBoard.ts'
import { storedForm } from '#renderer/model/kinds/workingModel.ts'
import { type ChartHolder, type ChartUnit, orgChart } from '#renderer/model/organisation/chartReading.ts'
import { type ConwayMap, conwayMap } from '#renderer/model/organisation/conwayMap.ts'
import { indexedModel } from '#renderer/model/repositories/indexedModel.ts'
import { conwayInputHere } from '#renderer/model/treeIndex/conwayInputHere.ts'
import { type UnitViews, unitViewsHere } from '#renderer/model/treeIndex/unitViewsHere.ts'

import type { ReadView } from '../session/toolView.ts'
import { cut } from './foundList.ts'

const MOST_FOUND = 200

interface UnitsSeen {
  readonly day: string
  readonly views: UnitViews
}

/**
 * The day kept on the diagram wins if isDay accepts it; without one, or with a value that is no
 * day, the view is read as of today.
 */
function unitsSeen({ scope, model, tree, today }: ReadView, { asOf }: Diagram): UnitsSeen {
  const views = unitViewsHere(tree.index(), scope, indexedModel(storedForm(model)))
  return { views, day: isDay(asOf) ? asOf : today }
}

/** The units of an organisation chart with who holds what in them; people by their ids alone. */
export function inspectChart(view: ReadView, chart: Diagram, limit: number = MOST_FOUND): object {
  const { day, views } = unitsSeen(view, chart)
  // These counts come from the whole chart, so they stay the same when the limit shortens the
  // roots: two units with a limit of 1 still tell units as 2.
  const { units, people, roots } = orgChart(views.at.organisation, day, { include: views.includes })
  const { id, kind } = chart
  return { kind, id, day, units, people, roots: unitLines(roots, views, { left: limit }) }
}

/** Each unit before those below it, until as many are told as were asked for. */
function unitLines(units: readonly ChartUnit[], views: UnitViews, room: { left: number }): readonly object[] {
  // The room is one object handed down through the whole recursion, so the limit holds for the
  // tree as a whole and not for each level. With room for 2, a root with two children is told with
  // its first child, and the second child and any further roots are left out.
  const { roles, unitTypes } = views.at.organisation
  const lines: object[] = []
  for (const unit of units) {
    if (room.left <= 0) break
    // Taken before the children are read, since they draw on the same room. A unit that uses up
    // the last place is told with an empty list of children, even if it has some.
    room.left -= 1
    const { id, name, unitTypeId, serves, ended, slots, others, children } = unit
    // Empty lists, a zero vacancy and unset marks are left out to keep the answer short. A role
    // without a name, or with an empty one, is told by its id.
    lines.push({
      id,
      name,
      scope: views.scopeOf(id),
      unitTypeId,
      unitType: recordsById(unitTypes).get(unitTypeId ?? '')?.name,
      ...(serves.length > 0 && { serves }),
      ...(ended && { ended }),
      slots: slots.map(({ roleId, min, max, holders, vacant }) => ({
        roleId,
        role: recordsById(roles).get(roleId)?.name || roleId,
        min,
        max,
        holders: holders.map(holderLine),
        ...(vacant > 0 && { vacant }),
      })),
      ...(others.length > 0 && {
        others: others.map(({ person, assignment, endedRole }) => ({
          personId: person,
          roleId: assignment.roleId,
          ...(endedRole && { endedRole }),
        })),
      }),
      children: unitLines(children, views, room),
    })
  }
  return lines
}

/**
 * The share is a fraction and is told as a whole percentage: 1 becomes 100 and 0.255 becomes 26.
 */
function holderLine({ person, share, overloaded }: ChartHolder): object {
  return { personId: person, share: Math.round(share * 100), ...(overloaded && { overloaded }) }
}

/** The interfaces between applications beside what their units have declared. */
export function inspectConway(view: ReadView, diagram: Diagram, limit: number = MOST_FOUND): object {
  const { day, views } = unitsSeen(view, diagram)
  const { scope, model, tree } = view
  const input = conwayInputHere(tree.index(), scope, indexedModel(storedForm(model)), views, day)
  // The map is worked out for the same day as its input; two different days would set applications
  // of one day against declarations of another.
  const { groups, lines, interactions, findings } = conwayMap(input, day)
  const { id, kind } = diagram
  // Applications that belong to no unit form a group whose unit is null and which has no unitId.
  // The limit shortens the crossing lines and the findings, while groups and interactions are told
  // in full.
  return {
    kind,
    id,
    day,
    groups: groups.map(({ unitId, applications }) => ({
      ...(unitId !== undefined && { unitId }),
      unit: unitId === undefined ? null : views.name(unitId),
      applications: applications.map((application) => ({ id: application.id, name: application.name })),
    })),
    crossing: cut(lines.filter(({ status }) => status !== 'inside').map(crossingLine), limit),
    interactions: interactions.map(({ id: interactionId, sourceId, targetId, mode }) => ({
      id: interactionId,
      sourceId,
      targetId,
      mode,
    })),
    findings: cut(
      findings.map((finding) => {
        // The kind is taken out because the finding is told by its check key instead. What remains
        // is spread last below, so a field named key, weight or category in it would replace the
        // one set here.
        const { kind: _kind, ...said } = finding
        const key = findingCheck(finding)
        // Each key that findingCheck gives must have an entry in the catalogue: without one,
        // taking weight and category out of undefined would throw and the whole view would go
        // unanswered.
        const { weight, category } = checkEntry(key)!
        return { key, weight, category, ...said }
      }),
      limit,
    ),
  }
}

/**
 * A line whose units have declared no interaction has neither an interactionId nor a mode.
 */
function crossingLine({ flow, status, from, to, interaction }: ConwayMap['lines'][number]): object {
  return {
    flowId: flow.id,
    sourceId: flow.sourceId,
    targetId: flow.targetId,
    status,
    from,
    to,
    interactionId: interaction?.id,
    mode: interaction?.mode,
  }
}

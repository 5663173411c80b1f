import type { Command } from '../commands/command.ts'
import type { BoardGroup } from '../kinds/diagram.ts'
import type { Element } from '../kinds/element.ts'
import { isRelationType, type Relation, RELATION_LABEL } from '../kinds/relation.ts'
import type { Model } from '../kinds/workingModel.ts'
import { isPlainRecord } from '../lists/plainData.ts'
import type { ActivityLine } from './activityLine.ts'
import { EMPTY_LINE, elementName, nameValue, ofType, type StepTold } from './stepTold.ts'

type Line = (step: StepTold) => ActivityLine

/** The line of a step whose first command is of a type in the table. */
export function lineOfLead(step: StepTold): ActivityLine | undefined {
  return LINES.get(step.lead.type)?.(step)
}

const elementBefore = ({ lead, before }: StepTold) => nameValue(elementName(before, lead.id))
const boardBefore = ({ lead, before }: StepTold) => nameValue(before.diagrams.get(lead.id as string)?.name)
const always =
  (key: string): Line =>
  () => ({ key })

const layoutChanged = always('activity.layoutChanged')
const routeChanged = always('activity.routeChanged')

const elementUpdated: Line = (step) => {
  const { lead, before } = step
  const updates = ofType(step, 'element.update')
  const name = elementName(before, lead.id)
  const to = isPlainRecord(lead.patch) ? lead.patch.name : undefined
  if (typeof to === 'string' && to !== name && updates.length === 1) {
    return name === undefined
      ? { key: 'activity.elementRenamedTo', to }
      : { key: 'activity.elementRenamed', name, to }
  }
  // What is typed comes as many changes of one element.
  const count = new Set(updates.map(({ id }) => id)).size
  return { key: 'activity.elementChanged', ...nameValue(name), count }
}

const rowCreated: Line = ({ lead, before }) => {
  const { type, targetId } = lead.relation as Relation
  const name = elementName(before, targetId)
  if (name !== undefined && type === 'supports') return { key: 'activity.supportsAdded', name }
  if (name !== undefined && type === 'assigned') return { key: 'activity.assignedAdded', name }
  return relationLine(type, 'activity.relationAdded', 'activity.rowAdded')
}

/** Only flows are lines that people draw; the other types are told by their own word. */
function relationLine(type: unknown, flowKey: string, rowKey: string): ActivityLine {
  if (type === 'flow' || !isRelationType(type)) return { key: flowKey }
  return { key: rowKey, typeKey: RELATION_LABEL[type] }
}

const relationBefore = ({ lead, before }: StepTold) => before.relations.get(lead.id as string)?.type

const moved: Line = (step) => {
  const rows = [
    ...ofType(step, 'member.set').flatMap(({ members }) => members as readonly { id: string }[]),
    ...ofType(step, 'node.set').flatMap(({ nodes }) => nodes as readonly { id: string }[]),
  ]
  return counted(
    rows.map(({ id }) => id),
    'activity.movedOne',
    'activity.movedMany',
  )
}

const removed: Line = (step) => {
  const ids = ofType(step, 'member.remove', 'node.remove').flatMap(
    ({ elementIds }) => elementIds as readonly string[],
  )
  return counted(ids, 'activity.removedOne', 'activity.removedMany')
}

function counted(ids: readonly string[], one: string, many: string): ActivityLine {
  const count = new Set(ids).size
  return { key: count === 1 ? one : many, count }
}

const groupRemoved: Line = ({ lead, before }) => {
  const [id = ''] = lead.groupIds as readonly string[]
  return {
    key: 'activity.groupRemoved',
    ...nameValue(groupsOn(before, lead)?.get(id)?.name),
  }
}

function groupsOn({ diagrams }: Model, { diagramId }: Command): ReadonlyMap<string, BoardGroup> | undefined {
  return diagrams.get(diagramId as string)?.groups
}

const settingsChanged: Line = ({ lead, before }) => {
  const patch = isPlainRecord(lead.patch) ? lead.patch : {}
  const fields = Object.keys(patch)
  if (fields.length !== 1) return { key: 'activity.projectSettings' }
  if (typeof patch.name === 'string') {
    return { key: 'activity.scopeRenamed', ...nameValue(before.name), to: patch.name }
  }
  return { key: SETTINGS.get(fields[0]!) ?? 'activity.projectSettings' }
}

const SETTINGS = new Map([
  ['aspectScales', 'activity.aspectScalesChanged'],
  ['principleGroups', 'activity.principleGroupsChanged'],
])

const LINES = new Map<string, Line>([
  [
    'element.create',
    (step) => ({
      key: 'activity.elementAdded',
      ...nameValue((step.lead.element as Element).name),
      count: ofType(step, 'element.create').length,
    }),
  ],
  ['element.update', elementUpdated],
  ['element.rate', (step) => ({ key: 'activity.elementRated', ...elementBefore(step) })],
  [
    'element.delete',
    (step) => ({
      key: 'activity.elementDeleted',
      ...elementBefore(step),
      count: ofType(step, 'element.delete').length,
    }),
  ],
  [
    'standin.refresh',
    (step) => ({
      key: 'activity.standInsRefreshed',
      count: ofType(step, 'standin.refresh').flatMap(({ entries }) => entries as readonly unknown[]).length,
    }),
  ],
  [
    'element.link',
    (step) => ({
      key: 'activity.elementLinked',
      ...nameValue(elementName(step.before, step.lead.id) ?? step.lead.name),
    }),
  ],
  ['relation.create', rowCreated],
  [
    'relation.update',
    (step) => relationLine(relationBefore(step), 'activity.relationChanged', 'activity.rowChanged'),
  ],
  [
    'relation.delete',
    (step) => relationLine(relationBefore(step), 'activity.relationDeleted', 'activity.rowDeleted'),
  ],
  ['member.set', moved],
  ['node.set', moved],
  ['member.remove', removed],
  ['node.remove', removed],
  ['route.set', routeChanged],
  ['route.clear', routeChanged],
  ['box.set', layoutChanged],
  ['box.remove', layoutChanged],
  ['board.set', layoutChanged],
  ['cell.set', layoutChanged],
  ['cell.remove', layoutChanged],
  ['poster.item.add', layoutChanged],
  ['poster.item.update', layoutChanged],
  ['poster.item.place', layoutChanged],
  ['poster.item.remove', layoutChanged],
  [
    'group.set',
    ({ lead }) => ({
      key: 'activity.groupChanged',
      ...nameValue((lead.groups as readonly BoardGroup[])[0]?.name),
    }),
  ],
  ['group.remove', groupRemoved],
  [
    'diagram.create',
    ({ lead }) => ({
      key: 'activity.diagramAdded',
      ...nameValue((lead.diagram as { readonly name?: string }).name),
    }),
  ],
  ['diagram.rename', ({ lead }) => ({ key: 'activity.diagramRenamed', ...nameValue(lead.name) })],
  [
    'diagram.settings',
    ({ lead }) => ({
      key: 'activity.diagramSettings',
      ...nameValue((lead.settings as { readonly name?: string }).name),
    }),
  ],
  ['diagram.update', (step) => ({ key: 'activity.diagramChanged', ...boardBefore(step) })],
  ['diagram.delete', (step) => ({ key: 'activity.diagramDeleted', ...boardBefore(step) })],
  ['project.settings', settingsChanged],
  ['restore', () => EMPTY_LINE],
])

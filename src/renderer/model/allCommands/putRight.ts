import { recordOf } from '#shared/files/jsonRecord.ts'
import { stableJson } from '#shared/files/stableJson.ts'

import { linksToGone } from '../analysis/linksToGone.ts'
import { cardsApart } from '../boards/cardsApart.ts'
import { besideItems } from '../boards/itemCommands.ts'
import { type Command, partsOf, transaction } from '../commands/command.ts'
import { plainCommands } from '../commands/plainFamily.ts'
import { childrenOf } from '../elements/childrenOf.ts'
import type { ElementKind } from '../kinds/elementKinds.ts'
import { KINDS } from '../kinds/recordLists.ts'
import { assignmentsOf, type Model, principlesOf, recordMap, storedForm } from '../kinds/workingModel.ts'
import { isText } from '../lists/plainData.ts'
import { loopsAt } from '../organisation/units.ts'
import { createdBy, idsCreatedBy } from './createdBy.ts'
import { idsNumberedBy, numbersApart } from './numbersApart.ts'

interface Landed {
  /** Leaves cards to whoever else may be moving them. */
  readonly onlyNew?: boolean
  /** The model that ours have landed on. */
  readonly before?: Model | undefined
  /** Whether this element stood here. A line may end at one of another scope. */
  wasHere?(id: string): boolean
  /** Whether others have written about this element since ours were made. */
  isUnseen?(id: string): boolean
}

/**
 * Where changes made here and elsewhere come together, there may stand what neither side has made: two new cards on one
 * place, two records of one number, two units under each other, a cause of what is gone or a line to it, one person twice
 * in a role. Answers what puts that right.
 */
export function putRight(
  now: Model,
  ours: readonly Command[],
  { onlyNew = false, before, wasHere = () => false, isUnseen = () => false }: Landed = {},
): Command | undefined {
  const added = new Set(ours.flatMap(idsCreatedBy))
  const commands = [
    ...(onlyNew && added.size === 0 ? [] : cardsApart(storedForm(now), onlyNew ? added : undefined)),
    ...numbersApart(now, new Set(ours.flatMap(idsNumberedBy))),
    ...movesUnderThemselves(now, ours).map(({ id }) => movedTo(id, before?.elements.get(id)?.parentId)),
    ...leftBeneathGone(now, ours, { before, wasHere, isUnseen }),
    ...mergedBothWays(now, ours),
    ...linksToGone(now, ours),
    ...joinedToGone(now, ours, wasHere),
    ...saidTwice(now, ours),
    ...itemsApart(now, ours),
  ]
  if (commands.length === 0) return undefined
  return { ...transaction(commands, { undoable: false }), unattended: true }
}

const SAID_ONCE = [
  { list: 'assignments', add: 'assignment.add', remove: 'assignment.remove' },
  { list: 'relations', add: 'relation.create', remove: 'relation.delete' },
] as const

/** What ours add although an earlier record says the same by now. Only between applications may two such lines be meant. */
function saidTwice(now: Model, ours: readonly Command[]): readonly Command[] {
  const parts = ours.flatMap(partsOf)
  return SAID_ONCE.flatMap(({ list, add, remove }) => {
    const records = parts
      .filter(({ type }) => type === add)
      .map((command) => recordOf(command[KINDS[list].kind]))
      .filter(({ type }) => type !== 'flow')
    if (records.length === 0) return []
    const added = new Set(records.map(({ id }) => id))
    const ends = new Set(records.map(endsOf))
    const said = new Set<string>()
    return [...recordMap(now, list).values()].flatMap((record) => {
      if (!ends.has(endsOf(record))) return []
      // A file may name the fields in another order.
      const says = stableJson({ ...record, id: undefined })
      const isTwice = added.has(record.id) && said.has(says)
      said.add(says)
      return isTwice ? [{ type: remove, id: record.id }] : []
    })
  })
}

/** New lines and holders of roles at what others have removed: had they been there, they would have gone with it. */
function joinedToGone(
  now: Model,
  ours: readonly Command[],
  wasHere: (id: string) => boolean,
): readonly Command[] {
  const isGone = (end: string) => !now.elements.has(end) && wasHere(end)
  const lines = ours.flatMap(createdBy).flatMap(({ record: { id } }) => {
    const line = now.relations.get(id)
    return line && [line.sourceId, line.targetId].some(isGone) ? [{ type: 'relation.delete', id }] : []
  })
  const holders = ours.flatMap(partsOf).flatMap(({ type, assignment }) => {
    const held = type === 'assignment.add' && assignmentsOf(now).get(String(recordOf(assignment).id))
    return held && isGone(held.unitId) ? [plainCommands('assignments').remove(held.id)] : []
  })
  return [...lines, ...holders]
}

/**
 * What one side put under an element that the other one removed would be drawn nowhere: it goes back to where it was, or
 * comes to the top.
 */
function leftBeneathGone(
  { elements }: Model,
  ours: readonly Command[],
  { before, wasHere, isUnseen }: Required<Omit<Landed, 'onlyNew'>>,
): readonly Command[] {
  const parts = ours.flatMap(partsOf)
  const removed = parts.flatMap(({ type, id }) => (type === 'element.delete' ? [String(id)] : []))
  const placed = parts.flatMap(({ id, element, patch }) => {
    const { parentId } = recordOf(element ?? patch)
    return isText(parentId) && wasHere(parentId) ? [String(id ?? recordOf(element).id)] : []
  })
  const left = [
    ...placed.flatMap((id) => elements.get(id) ?? []),
    ...removed.flatMap((id) => childrenOf(elements, id)).filter(({ id }) => isUnseen(id)),
  ]
  return left
    .filter(({ kind, parentId = '' }) => STANDS_ALONE.has(kind) && !elements.has(parentId))
    .map(({ id }) => movedTo(id, elements.get(before?.elements.get(id)?.parentId ?? '')?.id))
}

const STANDS_ALONE: ReadonlySet<ElementKind> = new Set([
  'actor',
  'function',
  'platform',
  'platformService',
  'process',
])

/** Of two principles that were merged into each other none would be left. */
function mergedBothWays(now: Model, ours: readonly Command[]): readonly Command[] {
  return ours.flatMap(partsOf).flatMap(({ id, patch }) => {
    const { mergedInto } = recordOf(patch)
    const survivor = isText(mergedInto) ? principlesOf(now).get(mergedInto) : undefined
    if (survivor === undefined || survivor.mergedInto !== id) return []
    return [{ ...plainCommands('principles').update(String(id), { mergedInto: undefined }), put: true }]
  })
}

/** The few records with the same ends are compared whole: that takes long. */
function endsOf(record: object): string {
  const { unitId, roleId, sourceId, targetId } = recordOf(record)
  return JSON.stringify([unitId, roleId, sourceId, targetId])
}

/** New notes and pictures of a poster, a step aside of those that lie exactly there. */
function itemsApart(now: Model, ours: readonly Command[]): readonly Command[] {
  return ours.flatMap(partsOf).flatMap(({ type, diagramId, item }) => {
    const board = type === 'poster.item.add' ? now.diagrams.get(String(diagramId)) : undefined
    const place = board?.itemPlaces?.get(String(recordOf(item).id))
    const free = place && besideItems(board, place)
    return free === place ? [] : [{ type: 'poster.item.place', diagramId, place: free }]
  })
}

/** Of the moves that the commands make, those by which an element now stands above itself, since others moved it too. */
export function movesUnderThemselves(now: Model, commands: readonly Command[]) {
  const elements = [...now.elements.values()]
  return commands.flatMap(partsOf).flatMap(({ id, patch }) => {
    const { parentId } = recordOf(patch)
    if (!isText(id) || !isText(parentId) || !loopsAt(elements, id)) return []
    return [movedTo(id, parentId)]
  })
}

const movedTo = (id: string, parentId: string | undefined) => ({
  type: 'element.update',
  id,
  patch: { parentId },
})

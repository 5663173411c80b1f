/*
 * Takes an element out of the model along with the container boards, lines, places and assignments
 * that name it, moves certain children, and builds the commands that bring all of it back.
 * `withoutElement` runs its steps in turn, each on the model the last one left, and gathers the
 * undo commands in the same order. The record goes first, so its `element.create` leads the undo
 * and whatever names the element finds it there again. `creationUndone` relies on that order,
 * while `withoutLinesAndCards` does part of the work for many elements beforehand.
 */
import { type Answer, type Command, type Context, gone, ok, transaction } from '../commands/command.ts'
import { inOrder } from '../commands/stepOrders.ts'
import type { Assignment } from '../kinds/assignment.ts'
import type { Element } from '../kinds/element.ts'
import type { Relation } from '../kinds/relation.ts'
import type { Diagram } from '../kinds/workingBoard.ts'
import { assignmentsOf, type Model } from '../kinds/workingModel.ts'
import { recordsNaming } from '../lists/changedMap.ts'
import { childrenOf } from './childrenOf.ts'
import { withoutRelations } from './relationRemoval.ts'
import { followedBy, type Removal, withoutRecords } from './removal.ts'

/** Deletes an element with all that makes no sense without it; one command puts everything back. */
export function deleteElement(model: Model, id: string, context: Context): Answer {
  const element = model.elements.get(id)
  if (!element) return gone
  const { model: after, undo } = withoutElement(model, element, context)
  return ok(after, transaction(undo), context.meta)
}

/** Takes the lines and the cards of many elements off at once, so that each of them is deleted alone. */
export function withoutLinesAndCards(
  model: Model,
  ids: readonly string[],
  context: Context,
): { readonly model: Model; readonly inverse: Command } {
  // A line between two of the elements is found from both ends, and the set keeps it from being
  // taken off twice.
  const lines = new Set(ids.flatMap((id) => linesAt(model, id)))
  const left = withoutRelations(model, [...lines], context)
  // Gives one command per board for all its cards among `ids`, and none for a board without any.
  // With ids a, b and c, of which a and c are members, `elementIds` is a and c.
  const cards = boardsOf(model).flatMap(({ id: diagramId, members }) => {
    const elementIds = ids.filter((id) => members.has(id))
    return elementIds.length > 0 ? [{ type: 'member.remove', diagramId, elementIds }] : []
  })
  const followed = followedBy(left.model, cards, context)
  // Lines come back before cards, in the order in which they were taken off.
  return { model: followed.model, inverse: transaction([...left.undo, ...followed.undo]) }
}

/**
 * Undoes the creation of an element. What named it before it came, such as a line to an element that another scope
 * defines, would leave with it and is put back.
 */
export function creationUndone(created: Model, element: Element, context: Context): Command {
  const removal: Command = { type: 'element.delete', id: element.id }
  // An element that is put back comes before all that names it.
  if (context.put) return removal
  const { id } = element
  // Looks for everything that already named the id. Children of any kind count here, even those
  // that a deletion leaves where they are.
  const named = [
    linesAt(created, id),
    assignmentsIn(created, id),
    childrenOf(created.elements, id),
    boardsOf(created).filter((board) => board.applicationElementId === id || board.elementId === id),
  ]
  if (named.every((records) => records.length === 0)) return removal
  // Drops the leading `element.create`, which would bring the element straight back. The others
  // run after the removal and restore what it took along or changed.
  const [, ...stood] = withoutElement(created, element, context).undo
  return transaction([removal, ...stood])
}

const endsOf = ({ sourceId, targetId }: Relation) => [sourceId, targetId]
const unitOf = ({ unitId }: Assignment) => [unitId]

function linesAt({ relations }: Model, id: string): string[] {
  return recordsNaming(relations, endsOf, id).map((relation) => relation.id)
}

function assignmentsIn(model: Model, unitId: string): string[] {
  return recordsNaming(assignmentsOf(model), unitOf, unitId).map(({ id }) => id)
}

function withoutElement(model: Model, element: Element, context: Context): Removal {
  const undo: Command[] = []
  // The order matters. Container boards go before lines and places, so that their `diagram.create`
  // still carries all members and routes.
  const after = [
    withoutRecord,
    withoutContainerBoards,
    withoutLines,
    withoutPlaces,
    withChildrenMovedUp,
    withoutHolders,
  ].reduce((before, remove) => {
    const removal = remove(before, element, context)
    undo.push(...removal.undo)
    return removal.model
  }, model)
  return { model: after, undo }
}

function withoutRecord(model: Model, { id }: Element): Removal {
  return withoutRecords(model, 'elements', [id], (element, at) => ({ type: 'element.create', element, at }))
}

function withoutContainerBoards(model: Model, { id }: Element): Removal {
  // The kind is asked too: a board of another kind that names the application is not removed.
  const boards = boardsOf(model).filter(
    ({ kind, applicationElementId }) => kind === 'container' && applicationElementId === id,
  )
  return withoutRecords(
    model,
    'diagrams',
    boards.map((board) => board.id),
    (diagram, at) => ({ type: 'diagram.create', diagram, at }),
  )
}

function withoutLines(model: Model, { id }: Element, context: Context): Removal {
  return withoutRelations(model, linesAt(model, id), context)
}

function withoutPlaces(model: Model, { id }: Element, context: Context): Removal {
  return followedBy(
    model,
    boardsOf(model).flatMap((board) => leaveBoard(board, id)),
    context,
  )
}

/** A sheet has no members, but blocks and tiles. */
function leaveBoard(
  { id: diagramId, kind, members, nodes, cells, elementId }: Diagram,
  id: string,
): Command[] {
  const elementIds = [id]
  const isSheet = kind === 'sheet'
  // One board can yield several commands: a sheet with a block and a tile of the element gives
  // `node.remove` and `cell.remove`. A board that does not show the element yields none.
  return [
    ...(members.has(id) ? [{ type: 'member.remove', diagramId, elementIds }] : []),
    ...(isSheet && nodes.has(id) ? [{ type: 'node.remove', diagramId, elementIds }] : []),
    ...(isSheet && cells?.has(id) ? [{ type: 'cell.remove', diagramId, elementIds }] : []),
    ...(kind === 'drawing' && elementId === id
      ? [{ type: 'diagram.update', id: diagramId, patch: { elementId: undefined } }]
      : []),
  ]
}

/** Units move up to the parent; platforms and their services begin a tree of their own. */
function withChildrenMovedUp(model: Model, { id, kind, parentId }: Element, context: Context): Removal {
  // Children of other kinds keep their `parentId`, so a component goes on naming its deleted
  // application.
  if (kind !== 'actor' && kind !== 'platform' && kind !== 'platformService') return { model, undo: [] }

  // If 'sales' stands under 'company', its units move to 'company'. For platforms the value is
  // `undefined`, which clears the parent even where the deleted platform had one.
  const patch = { parentId: kind === 'actor' ? parentId : undefined }
  // Sorted into the order of the model, so that the updates and their undo follow the list of
  // elements.
  const children = inOrder(
    model.order,
    'elements',
    childrenOf(model.elements, id).map((child) => child.id),
  )
  return followedBy(
    model,
    children.map((childId) => ({ type: 'element.update', id: childId, patch })),
    context,
  )
}

/**
 * Runs for every kind of element; where no assignment names the id, the list to remove is empty.
 */
function withoutHolders(model: Model, { id }: Element): Removal {
  return withoutRecords(
    model,
    'assignments',
    inOrder(model.order, 'assignments', assignmentsIn(model, id)),
    (assignment, at) => ({ type: 'assignment.add', assignment, at }),
  )
}

/**
 * Follows the stored order of the boards and skips an id that has no record.
 */
function boardsOf({ diagrams, order }: Model): Diagram[] {
  return order.diagrams.flatMap((id) => diagrams.get(id) ?? [])
}

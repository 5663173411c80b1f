import { unionRects } from '#renderer/geometry/rectangles.ts'
import { rectsIn } from '#renderer/model/boards/followedRoutes.ts'
import { sheetAround, sheetCommands } from '#renderer/model/boards/landscapeSheet.ts'
import { placeCards } from '#renderer/model/boards/placeCards.ts'
import { figuresIn } from '#renderer/model/boards/seedPlacement.ts'
import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import type { Element } from '#renderer/model/kinds/element.ts'
import { memberOf, nodeGeometryOf, type Placement, placedNodes } from '#renderer/model/kinds/placements.ts'
import type { Relation } from '#renderer/model/kinds/relation.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'
import type { IdPolicy } from '#renderer/model/lists/ids.ts'

import type { BoardEdit, OpenBoard } from './boardEdit.ts'
import { EMPTY_SELECTION } from './boardSelection.ts'

/** Copied cards with the lines between them. It never leaves the page. */
export interface ClipboardPayload {
  readonly elements: readonly Element[]
  readonly relations: readonly Relation[]
  readonly placements: readonly Placement[]
}

/** The cards as they stand on a board, with the lines between them; nothing where none of them is placed. */
export function serializeSelection(
  { elements, relations }: StoredModel,
  diagram: StoredDiagram,
  elementIds: readonly string[],
): ClipboardPayload | undefined {
  const asked = new Set(elementIds)
  const placements = placedNodes(diagram).filter(({ id }) => asked.has(id))
  if (placements.length === 0) return undefined
  const placed = new Set(placements.map(({ id }) => id))
  return {
    elements: elements.filter(({ id }) => placed.has(id)),
    relations: relations.filter(({ sourceId, targetId }) => placed.has(sourceId) && placed.has(targetId)),
    placements,
  }
}

/** Copies whose names are taken say that they are copies. */
export function namedAsCopies(
  payload: ClipboardPayload,
  model: StoredModel,
  copyName: (name: string) => string,
): ClipboardPayload {
  const taken = new Set(model.elements.map(({ name }) => name))
  const elements = payload.elements.map((element) =>
    taken.has(element.name) ? { ...element, name: copyName(element.name) } : element,
  )
  return { ...payload, elements }
}

/** Makes new elements of the copies, with their cards where the payload says; the landscape grows around these. */
export function pasteClipboard(
  { model, diagram, ids }: OpenBoard,
  payload: ClipboardPayload,
): BoardEdit | undefined {
  if (payload.elements.length === 0) return undefined
  const { elements, relations, placements } = remapClipboard(payload, ids, diagram)
  const board = { model: { ...model, elements: [...model.elements, ...elements] }, diagram }
  const rectOf = rectsIn(board.model)
  const inLandscape = unionRects(
    placements.flatMap((card) => (card.zone === 'landscape' && rectOf(card)) || []),
  )
  const sheet =
    inLandscape && sheetAround(withCards(diagram, placements), inLandscape, figuresIn(board.model))
  // Copies in a band go along with it where the landscape grows for others.
  const cards = new Map([...placements, ...(sheet?.moved ?? [])].map((card) => [card.id, card]))
  return {
    commands: [
      ...elements.map((element) => ({ type: 'element.create', element })),
      ...(sheet ? sheetCommands(board, { ...sheet, moved: [] }) : []),
      ...placeCards(board, [...cards.values()]),
      ...relations.map((relation) => ({ type: 'relation.create', relation })),
    ],
    movesThings: true,
    selection: {
      ...EMPTY_SELECTION,
      elementIds: elements.map(({ id }) => id),
      connectionIds: relations.map(({ id }) => id),
    },
  }
}

function withCards(diagram: StoredDiagram, cards: readonly Placement[]): StoredDiagram {
  const { members, geometry } = diagram
  return {
    ...diagram,
    members: [...members, ...cards.map(memberOf)],
    geometry: { ...geometry, nodes: [...(geometry?.nodes ?? []), ...cards.map(nodeGeometryOf)] },
  }
}

function remapClipboard(
  { elements, relations, placements }: ClipboardPayload,
  ids: IdPolicy,
  target: StoredDiagram,
): ClipboardPayload {
  const newId = new Map(elements.map(({ id, name }) => [id, ids.element(name)]))
  const newLineId = new Map(relations.map(({ id }) => [id, ids.connection()]))
  const idOf = (id: string) => newId.get(id) ?? id

  return {
    elements: elements.map((element) => copiedElement(element, newId, target)),
    // A line can only refine one that is there already.
    relations: [
      ...relations.filter(({ refines }) => refines === undefined),
      ...relations.filter(({ refines }) => refines !== undefined),
    ].map(({ refines = '', ...relation }): Relation => {
      const refined = newLineId.get(refines)
      return {
        ...relation,
        id: newLineId.get(relation.id) ?? relation.id,
        sourceId: idOf(relation.sourceId),
        targetId: idOf(relation.targetId),
        ...(refined !== undefined && { refines: refined }),
      }
    }),
    placements: placements.map((card) => ({ ...card, id: idOf(card.id) })),
  }
}

/** The copy belongs to this scope, whoever defines the original. */
function copiedElement(
  { ref: _ref, parentId = '', ...element }: Element,
  newId: ReadonlyMap<string, string>,
  { kind, applicationElementId: subject }: StoredDiagram,
): Element {
  const isInSubject = kind === 'container' && element.kind === 'component'
  const parent = newId.get(parentId) ?? (isInSubject ? subject : undefined)
  return {
    ...element,
    id: newId.get(element.id) ?? element.id,
    ...(parent !== undefined && { parentId: parent }),
  }
}

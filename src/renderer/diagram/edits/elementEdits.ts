/*
 * Turns requests to add, change or delete elements into board edits: lists of commands, with the
 * selection to show afterwards where it changes. Nothing is written here, and a request that
 * cannot be met answers undefined instead of an empty edit. Adding first builds the element, then
 * places its card and leads its line against a copy of the model that already holds it, because
 * the commands have not run yet. The update and delete functions need just the stored model, as
 * they place nothing.
 */
import type { Point } from '#renderer/geometry/rectangles.ts'
import { isBoardKind } from '#renderer/model/boards/canvasKinds.ts'
import { newCard } from '#renderer/model/boards/newCard.ts'
import type { CardSeed } from '#renderer/model/boards/seedPlacement.ts'
import type { Patch } from '#renderer/model/commands/recordChanges.ts'
import { newLine } from '#renderer/model/elements/landings.ts'
import { FIXED_ON_A_STANDIN, isStandIn } from '#renderer/model/elements/standIns.ts'
import type { Element } from '#renderer/model/kinds/element.ts'
import type { ElementKind } from '#renderer/model/kinds/elementKinds.ts'
import { recordsById } from '#renderer/model/kinds/remembered.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'
import { given } from '#shared/given.ts'
import type { Translate } from '#shared/words/interpolate.ts'

import { allowedKindsOn } from '../palette/allowedKindsOn.ts'
import type { BoardEdit, OpenBoard } from './boardEdit.ts'
import { EMPTY_SELECTION, selectElement } from './boardSelection.ts'

/**
 * The card's place comes from CardSeed; the picked fields go onto the element itself.
 */
export interface ElementSeed
  extends CardSeed, Pick<Element, 'accentColor' | 'iconKey' | 'iconSize' | 'parentId' | 'shapeVariant'> {
  readonly kind: ElementKind
  readonly name?: string
  /** Drawn lines that the new card keeps clear of. */
  readonly clearOf?: readonly (readonly Point[])[]
  /** The element from which a line is drawn to the new one. */
  readonly connectFrom?: string
}

/**
 * The satisfies clause makes a new element kind a type error here until it has a name key of its
 * own.
 */
const DEFAULT_NAME_KEYS = {
  actor: 'newName.actor',
  step: 'newName.step',
  function: 'newName.function',
  process: 'newName.process',
  application: 'newName.application',
  component: 'newName.component',
  platform: 'newName.platform',
  platformService: 'newName.platformService',
  buildingBlock: 'newName.buildingBlock',
} as const satisfies { readonly [K in ElementKind]: `newName.${K}` }

/** What somebody runs, as a rule. */
const MANAGED_KINDS: readonly ElementKind[] = ['application', 'component', 'platform', 'platformService']

function defaultElementName(kind: ElementKind, t: Translate): string {
  return t(DEFAULT_NAME_KEYS[kind])
}

/** A new element with its card; a view that is laid out as it is read keeps no card. */
export function addElement(open: OpenBoard, seed: ElementSeed, t: Translate): BoardEdit | undefined {
  const { model, diagram, ids } = open
  // The palette is the gate: a kind that this view does not offer is refused before an id is
  // taken.
  if (!allowedKindsOn(diagram).some((kind) => kind === seed.kind)) return undefined

  const element = newElement(open, seed, t)
  const create = { type: 'element.create', element }
  const selection = selectElement(element.id)
  if (!isBoardKind(diagram.kind)) return { commands: [create], selection }

  // Both newCard and newLine look the element up by its id, so they need a model in which it
  // exists.
  const withElement = { ...model, elements: [...model.elements, element] }
  // Searched in the model without the new element. An id that is not found gives no line, but the
  // card is still added.
  const from = model.elements.find(({ id }) => id === seed.connectFrom)
  const line =
    from &&
    newLine(
      { id: ids.connection(), sourceId: from.id, targetId: element.id },
      model.relations,
      recordsById(withElement.elements),
    )
  // The element is created first, since the card and the line both refer to its id.
  return {
    commands: [
      create,
      ...newCard({ model: withElement, diagram }, element.id, seed, seed.clearOf),
      ...(line ? [{ type: 'relation.create', relation: line }] : []),
    ],
    movesThings: true,
    selection,
  }
}

function newElement({ diagram, ids }: OpenBoard, seed: ElementSeed, t: Translate): Element {
  const { kind, outside, accentColor, iconKey, iconSize, shapeVariant } = seed
  // Uses || and not ??, so that a name of nothing but spaces also falls back to the default.
  const name = seed.name?.trim() || defaultElementName(kind, t)
  // A component added to a container view belongs to the application of that view, unless the seed
  // names a parent. In other cases this is false or undefined, and both end as undefined below.
  const subject = diagram.kind === 'container' && kind === 'component' && diagram.applicationElementId
  return {
    id: ids.element(name),
    kind,
    name,
    lifecycle: 'live',
    isManaged: MANAGED_KINDS.includes(kind),
    aspects: {},
    ...given({
      outside,
      parentId: seed.parentId ?? (subject || undefined),
      accentColor,
      iconKey,
      iconSize,
      shapeVariant,
    }),
  }
}

export function updateElement(
  { elements }: StoredModel,
  id: string,
  patch: Patch<Element>,
): BoardEdit | undefined {
  // An unknown id gives no edit, so no update is sent for an element that is already gone.
  if (!elements.some((element) => element.id === id)) return undefined
  return { commands: [{ type: 'element.update', id, patch }] }
}

/** Changes several elements alike. What another scope defines is left out where its owner has the say. */
export function updateElements(
  { elements }: StoredModel,
  ids: readonly string[],
  patch: Patch<Element>,
): BoardEdit | undefined {
  // Asks whether the field is in the patch, not whether it has a value: a patch that sets a fixed
  // field to undefined counts too.
  const namesFixed = FIXED_ON_A_STANDIN.some((field) => Object.hasOwn(patch, field))
  const held = recordsById(elements)
  const changing = ids.filter((id) => {
    const element = held.get(id)
    return element && !(namesFixed && isStandIn(element))
  })
  if (changing.length === 0) return undefined
  return { commands: changing.map((id) => ({ type: 'element.update', id, patch })) }
}

export function deleteElement({ elements }: StoredModel, id: string): BoardEdit | undefined {
  if (!elements.some((element) => element.id === id)) return undefined
  // The selection is emptied, as it could otherwise still hold the id of the deleted element.
  return { commands: [{ type: 'element.delete', id }], movesThings: true, selection: EMPTY_SELECTION }
}

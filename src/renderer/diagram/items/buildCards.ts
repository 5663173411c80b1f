import type { NodeHandle, Position } from '@xyflow/react'

import { nodeFigure, nodeMaxSize, nodeMinSize, placementRect } from '#renderer/geometry/cardFigures.ts'
import type { Rect } from '#renderer/geometry/rectangles.ts'
import { SIDES, sideAnchors } from '#renderer/geometry/sides.ts'
import { boundaryRect, isSubject } from '#renderer/model/boards/applicationBoundary.ts'
import { isGoneOn, phaseAt } from '#renderer/model/elements/liveness.ts'
import type { Element } from '#renderer/model/kinds/element.ts'
import { type Placement, placedNodes } from '#renderer/model/kinds/placements.ts'
import { recordsById } from '#renderer/model/kinds/remembered.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'
import { aspectConfigFor } from '#renderer/model/technology/aspectColumns.ts'
import { withDerivedAspects } from '#renderer/model/technology/platformAspect.ts'

import { boxesClearOfGrownBoundary, roomToSayItsType, withoutHelpOverContent } from './applicationBoundary.ts'
import type { BoardInputs, BoardNode } from './boardItems.ts'
import { isMadeOf, isOnlyMoved, keepingUnchanged, madeOf, sameNode } from './keepUnchanged.ts'
import { inReadingOrder } from './readingOrder.ts'
import { spokenName } from './spokenName.ts'

/** The canvas library gives the text on keyboard use this id. */
const KEYBOARD_USE = {
  'aria-describedby': 'react-flow__node-desc-1',
  // The library would call every card a node, in English.
  'aria-roledescription': undefined,
}

/** What the cards of a board were built from, for the next edit. */
const inputsOf = new WeakMap<readonly BoardNode[], BoardInputs>()

/** The cards of a board; those that did not change since the previous pass are the very same objects. */
export function buildNodes(inputs: BoardInputs, previous?: BoardNode[]): BoardNode[] {
  const { model, diagram, asOfDay } = inputs
  const elements = recordsById(model.elements)
  const held = new Map(previous?.map((node) => [node.id, node]))
  const nodeOf = cardBuilder(inputs, elements, held)
  const isMove = previous !== undefined && isOnlyMoved(inputs, inputsOf.get(previous))

  const nodes = placedNodes(diagram).flatMap((placement) => {
    const before = held.get(placement.id)
    if (isMove && before?.data.placement === placement) return [before]
    const element = elements.get(placement.id)
    if (!element || (asOfDay !== undefined && isGoneOn(element, asOfDay))) return []
    return [nodeOf(element, placement)]
  })
  const built = keepingUnchanged(
    withoutHelpOverContent(boundaryFirst(inReadingOrder(nodes, previous))),
    previous,
    sameNode,
  )
  inputsOf.set(built, inputs)
  return built
}

/** Drawn first, the boundary lies under every card. */
function boundaryFirst(nodes: BoardNode[]): BoardNode[] {
  const at = nodes.findIndex(({ type }) => type === 'applicationBoundary')
  return at > 0 ? [nodes[at]!, ...nodes.toSpliced(at, 1)] : nodes
}

function cardBuilder(
  inputs: BoardInputs,
  elements: ReadonlyMap<string, Element>,
  held: ReadonlyMap<string, BoardNode>,
): (element: Element, placement: Placement) => BoardNode {
  const { model, diagram, readOnly, showLifecycle = true, asOfDay, deployment = false } = inputs
  const opened = applicationsWithBoard(model)
  const containers = containerCounts(model)
  const subject = diagram.kind === 'container' ? diagram.applicationElementId : undefined
  const aspectConfig = aspectConfigFor(diagram)
  const asShown = withDerivedAspects(model, asOfDay)
  const withRoom = roomToSayItsType(diagram, elements)
  const clearOfBoundary = boxesClearOfGrownBoundary(diagram, elements, deployment)
  const handlesFor = handlesBySize()

  return (element, placement) => {
    const { id } = element
    const isBoundary = isSubject(diagram, id)
    const figure = nodeFigure(element, placement.zone)
    const { x, y, width, height } = isBoundary
      ? boundaryRect(diagram, elements, deployment)
      : clearOfBoundary(withRoom(id, placementRect(figure, placement)))
    const containerCount = opened.has(id) || id === subject ? containers.get(id) : undefined
    const note = inputs.noteFor?.(id)
    const overlay = inputs.overlayMarks?.get(id)
    const shown = asShown(element)
    const selected = inputs.selectedElementIds.has(id)
    const overlayFaded = inputs.overlayFaded?.has(id) ?? false
    const before = held.get(id)
    const parts = [
      shown,
      placement,
      x,
      y,
      width,
      height,
      selected,
      containerCount,
      note,
      overlay,
      overlayFaded,
      opened.has(id),
      containers.has(id),
      aspectConfig,
      diagram.kind,
      diagram.geometry?.canvas,
      diagram.geometry?.zones,
      readOnly,
      showLifecycle,
      asOfDay,
      inputs.cardName,
    ]
    if (before && isMadeOf(before, parts)) return before

    return madeOf<BoardNode>(parts, {
      id,
      type: isBoundary ? 'applicationBoundary' : figure,
      position: { x, y },
      width,
      height,
      // A card that the canvas takes for unmeasured has no handles, and its lines draw nothing.
      measured: { width, height },
      handles: handlesFor(width, height),
      zIndex: 0,
      draggable: !readOnly,
      selectable: true,
      selected,
      domAttributes: KEYBOARD_USE,
      ...(inputs.cardName && { ariaLabel: spokenName(inputs.cardName(element), selected, inputs) }),
      data: {
        element: shown,
        placement,
        readOnly,
        aspectConfig,
        hasContainerDiagram: element.kind === 'application' && opened.has(id),
        ...(containerCount !== undefined && { containerCount }),
        ...(diagram.kind === 'container' &&
          !isBoundary &&
          element.kind !== 'component' && { c4Context: true }),
        ...(isBoundary && !containers.has(id) && { c4Empty: true }),
        resizeLimits: {
          min: nodeMinSize(figure),
          max: nodeMaxSize(figure, placement.zone, diagram.geometry ?? {}),
        },
        showLifecycle,
        phase: asOfDay === undefined ? element.lifecycle : phaseAt(element, asOfDay),
        ...(note && { note }),
        ...(overlay && { overlay }),
        ...(overlayFaded && { overlayFaded }),
      },
    })
  }
}

function applicationsWithBoard({ diagrams }: StoredModel): ReadonlySet<string> {
  return new Set(
    diagrams.flatMap(({ kind, applicationElementId: id }) => (kind === 'container' && id ? [id] : [])),
  )
}

function containerCounts({ elements }: StoredModel): ReadonlyMap<string, number> {
  const counts = new Map<string, number>()
  for (const { kind, parentId } of elements) {
    if (kind === 'component' && parentId) counts.set(parentId, (counts.get(parentId) ?? 0) + 1)
  }
  return counts
}

/** The same for all cards of one size. */
function handlesBySize(): (width: number, height: number) => NodeHandle[] {
  const made = new Map<string, NodeHandle[]>()
  return (width, height) => {
    const size = `${width} ${height}`
    const handles = made.get(size) ?? handlesOf({ x: 0, y: 0, width, height })
    made.set(size, handles)
    return handles
  }
}

/** Stated, so that lines also run to cards that are out of sight and were never drawn. */
function handlesOf(rect: Rect): NodeHandle[] {
  const anchors = sideAnchors(rect)
  return SIDES.flatMap((side) =>
    (['target', 'source'] as const).map((type) => ({
      id: `${side}-${type === 'target' ? 't' : 's'}`,
      type,
      position: side as Position,
      ...anchors[side],
    })),
  )
}

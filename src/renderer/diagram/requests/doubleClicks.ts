import { useState } from 'react'

import { findContainerDiagram } from '#renderer/model/boards/containerBoards.ts'
import { isFlow, refinementsOf } from '#renderer/model/elements/landings.ts'
import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'

import { type BoardSelection, EMPTY_SELECTION } from '../edits/boardSelection.ts'

interface OfferedDrawing {
  readonly id: string
  readonly name: string
}

/** What a double click on a card opens. */
export type DoubleClickTarget = (
  | { readonly kind: 'platformReport'; readonly platformId: string }
  | { readonly kind: 'serviceReport'; readonly serviceId: string }
  | { readonly kind: 'documentation' }
  | { readonly kind: 'owner'; readonly show: () => void }
  | { readonly kind: 'container'; readonly diagramId: string }
  | { readonly kind: 'drawings' }
) & {
  /** The drawings about the element, which can be opened as well. */
  readonly drawings?: readonly OfferedDrawing[]
}

/** Shows the scope that defines an element, where that can be shown. */
export type ShowOwner = (elementId: string) => (() => void) | undefined

export function doubleClickTarget(
  { elements, diagrams }: StoredModel,
  elementId: string,
  showOwner: ShowOwner,
): DoubleClickTarget | undefined {
  const element = elements.find(({ id }) => id === elementId)
  if (!element) return undefined
  const about = diagrams.filter((diagram) => diagram.kind === 'drawing' && diagram.elementId === elementId)
  const drawings = about.length > 0 && { drawings: about.map(({ id, name }) => ({ id, name })) }
  if (element.kind === 'platform') return { kind: 'platformReport', platformId: elementId, ...drawings }
  if (element.kind === 'platformService') return { kind: 'serviceReport', serviceId: elementId, ...drawings }
  if (element.kind !== 'application') return { kind: 'documentation', ...drawings }

  const show = element.ref === undefined ? undefined : showOwner(elementId)
  if (show) return { kind: 'owner', show, ...drawings }
  const board = findContainerDiagram({ diagrams }, elementId)
  if (board) return { kind: 'container', diagramId: board.id, ...drawings }
  return drawings ? { kind: 'drawings', ...drawings } : undefined
}

/** The inside of an application at which a line ends, with the lines that land there. */
export function lineDoubleClickTarget(
  model: StoredModel,
  diagram: StoredDiagram | undefined,
  relationId: string,
): { readonly diagramId: string; readonly select: readonly string[] } | undefined {
  const { relations } = model
  const line = relations.find(({ id }) => id === relationId)
  if (diagram?.kind !== 'layer7' || !line || !isFlow(line)) return undefined
  const board = findContainerDiagram(model, line.targetId) ?? findContainerDiagram(model, line.sourceId)
  return board && { diagramId: board.id, select: refinementsOf(relations, relationId).map(({ id }) => id) }
}

/** A place that a double click can open. */
export interface OfferedPlace {
  readonly key: string
  readonly label: string
  open(): void
}

interface OpenedFromCards {
  readonly model: StoredModel
  readonly diagram: StoredDiagram | undefined
  readonly showOwner: ShowOwner
  placesOf(target: DoubleClickTarget, elementId: string): readonly OfferedPlace[]
  openDiagram(diagramId: string): void
  setSelection(selection: BoardSelection): void
}

/** Opens what lies behind a card or a line; the person chooses where there is more than one place. */
export function useDoubleClicks({ model, diagram, showOwner, ...board }: OpenedFromCards) {
  const [offers, setOffers] = useState<readonly OfferedPlace[]>([])
  return {
    offers,
    dismiss: () => setOffers([]),
    /** The one place that belongs to a card itself. Its documentation opens for every card, and is not meant. */
    placeBehind(elementId: string): OfferedPlace | undefined {
      const target = doubleClickTarget(model, elementId, showOwner)
      if (!target || target.kind === 'documentation') return undefined
      const { drawings: _, ...own } = target
      return board.placesOf(own, elementId)[0]
    },
    handleDoubleClick(elementId: string) {
      const target = doubleClickTarget(model, elementId, showOwner)
      const places = target ? board.placesOf(target, elementId) : []
      if (places.length === 1) places[0]!.open()
      else setOffers(places)
    },
    handleLineDoubleClick(relationId: string) {
      const target = lineDoubleClickTarget(model, diagram, relationId)
      if (!target) return
      board.setSelection({ ...EMPTY_SELECTION, connectionIds: target.select })
      board.openDiagram(target.diagramId)
    },
  }
}

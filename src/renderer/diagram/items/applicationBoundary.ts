import { nodeFigure, placementRect } from '#renderer/geometry/cardFigures.ts'
import { containerBoxes } from '#renderer/geometry/containerBoxes.ts'
import { type Rect, rectsIntersect } from '#renderer/geometry/rectangles.ts'
import { boundaryRect, isSubject } from '#renderer/model/boards/applicationBoundary.ts'
import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import type { Element } from '#renderer/model/kinds/element.ts'
import { placedNodes } from '#renderer/model/kinds/placements.ts'

import type { BoardNode } from './boardItems.ts'
import { rectOfNode } from './rectOfNode.ts'

/* What keeps clear of the box around the containers of the application that a container board is about. */

type Elements = ReadonlyMap<string, Element>

const CLEAR_OF_BOUNDARY = 16

/** The help that stands in a boundary without containers, below its head. */
const EMPTY_HELP = { width: 340, height: 170, head: 44, margin: 16 }

/** On a container board a card says of what type it is, and has room for that. */
export function roomToSayItsType(
  diagram: StoredDiagram,
  elements: Elements,
): (id: string, rect: Rect) => Rect {
  if (diagram.kind !== 'container') return (_, rect) => rect
  const stored = placedNodes(diagram).flatMap((placement) => {
    const element = elements.get(placement.id)
    if (!element || isSubject(diagram, placement.id)) return []
    return [[placement.id, placementRect(nodeFigure(element, placement.zone), placement)] as const]
  })
  const boxes = containerBoxes(new Map(stored))
  return (id, rect) => boxes.get(id) ?? rect
}

/** Cards beside the boundary give way where it grows for what its containers run on. */
export function boxesClearOfGrownBoundary(
  diagram: StoredDiagram,
  elements: Elements,
  showsDeployment: boolean,
): (rect: Rect) => Rect {
  if (diagram.kind !== 'container' || !showsDeployment) return (rect) => rect
  const plain = boundaryRect(diagram, elements)
  const grown = boundaryRect(diagram, elements, true)
  return (rect) => {
    if (!rectsIntersect(rect, grown) || rectsIntersect(rect, plain)) return rect
    if (rect.y >= plain.y + plain.height) {
      return { ...rect, y: grown.y + grown.height + CLEAR_OF_BOUNDARY }
    }
    if (rect.y + rect.height <= plain.y) {
      return { ...rect, y: grown.y - CLEAR_OF_BOUNDARY - rect.height }
    }
    return rect.x >= plain.x + plain.width
      ? { ...rect, x: grown.x + grown.width + CLEAR_OF_BOUNDARY }
      : { ...rect, x: grown.x - CLEAR_OF_BOUNDARY - rect.width }
  }
}

/** Where the help stands in an empty boundary; nothing where it would not fit. */
function emptyHelpRect({ x, y, width, height }: Rect): Rect | undefined {
  const { head, margin } = EMPTY_HELP
  const wide = Math.min(EMPTY_HELP.width, width - 2 * margin)
  const room = height - head - margin
  if (wide < EMPTY_HELP.width * 0.75 || room < EMPTY_HELP.height) return undefined
  return {
    x: x + (width - wide) / 2,
    y: y + head + (room - EMPTY_HELP.height) / 2,
    width: wide,
    height: EMPTY_HELP.height,
  }
}

export function withoutHelpOverContent(nodes: BoardNode[]): BoardNode[] {
  const empty = nodes.find(({ data }) => data.c4Empty)
  if (!empty) return nodes
  const help = emptyHelpRect(rectOfNode(empty))
  if (help && !nodes.some((node) => node !== empty && rectsIntersect(rectOfNode(node), help))) return nodes
  const { c4Empty: _, ...data } = empty.data
  return nodes.map((node) => (node === empty ? { ...empty, data } : node))
}

import { type CardPlace, placementRect } from '#renderer/geometry/cardFigures.ts'
import { expandRect, type Rect, unionRects } from '#renderer/geometry/rectangles.ts'

import { isContainerOf } from '../elements/landings.ts'
import type { StoredDiagram } from '../kinds/diagram.ts'
import type { Element } from '../kinds/element.ts'
import { placedNode, placedNodes } from '../kinds/placements.ts'

/* The box around the containers of the application that a container board is about. */

type Elements = ReadonlyMap<string, Element>

interface Insets {
  readonly top: number
  readonly right: number
  readonly bottom: number
  readonly left: number
}

const BOUNDARY_MIN = { width: 520, height: 360 }
const BOUNDARY_PADDING = 56
/** The boxes of what the containers run on lie in this. */
const DEPLOYMENT_PADDING = padded(BOUNDARY_PADDING + 72, BOUNDARY_PADDING + 24)

function padded(top: number, sides: number): Insets {
  return { top, right: sides, bottom: sides, left: sides }
}

export function isSubject({ kind, applicationElementId }: StoredDiagram, id: string): boolean {
  return kind === 'container' && applicationElementId === id
}

/** The boundary holds its containers, and is never smaller than it was stored. */
export function boundaryRect(diagram: StoredDiagram, elements: Elements, showsDeployment = false): Rect {
  const subject = diagram.applicationElementId ?? ''
  const { x = 0, y = 0, width, height } = placedNode(diagram, subject) ?? {}
  const stored = {
    x,
    y,
    width: width ?? BOUNDARY_MIN.width,
    height: height ?? BOUNDARY_MIN.height,
  }
  const containers = placedNodes(diagram)
    .filter(({ id }) => isContainerOf(elements, id, subject))
    .map((placement) => placementRect('component', placement))
  const held = unionRects(containers)
  if (!held) return stored

  const padding = showsDeployment ? DEPLOYMENT_PADDING : padded(BOUNDARY_PADDING, BOUNDARY_PADDING)
  const around = {
    x: held.x - padding.left,
    y: held.y - padding.top,
    width: held.width + padding.left + padding.right,
    height: held.height + padding.top + padding.bottom,
  }
  return unionRects([stored, around]) ?? stored
}

/** The boundary that also holds these containers, where they now stand. */
export function boundaryGrownBy(boundary: Rect, containers: readonly CardPlace[]): Rect {
  const around = containers.map((place) => expandRect(placementRect('component', place), BOUNDARY_PADDING))
  return unionRects([boundary, ...around]) ?? boundary
}

import type { DiagramKind } from '#renderer/model/kinds/diagram.ts'
import { diagramKind } from '#shared/places/pages.ts'

interface ViewKind {
  /** Boards are drawn on the canvas, all else on a page of its own. */
  readonly body: 'board' | 'drawing' | 'laidOut'
  readonly palette: boolean
  readonly inspector: boolean
  /** It shows elements where they can be found. */
  readonly find: boolean
  /** Its page draws the bar above it. */
  readonly ownBar?: true
  /** Its page has a heading of its own. */
  readonly ownHeading?: true
}

const BOARD: ViewKind = { body: 'board', palette: true, inspector: true, find: true }
const PAGE: ViewKind = { body: 'laidOut', palette: false, inspector: false, find: true }
const OWN_BAR: ViewKind = { ...PAGE, find: false, ownBar: true }

const KINDS: Readonly<Record<DiagramKind, ViewKind>> = {
  layer7: BOARD,
  container: BOARD,
  sheet: OWN_BAR,
  map: OWN_BAR,
  technology: { ...PAGE, ownBar: true, ownHeading: true },
  drawing: { ...PAGE, body: 'drawing' },
  chart: { ...OWN_BAR, inspector: true },
  conway: { ...PAGE, find: false, ownHeading: true },
}

export function viewBody(kind: DiagramKind): ViewKind['body'] {
  return KINDS[diagramKind(kind)].body
}

export function mayFind(kind: DiagramKind): boolean {
  return KINDS[diagramKind(kind)].find
}

export function hasOwnBar(kind: DiagramKind): boolean {
  return KINDS[diagramKind(kind)].ownBar === true
}

export function hasOwnHeading(kind: DiagramKind): boolean {
  return KINDS[diagramKind(kind)].ownHeading === true
}

export function docksOf(kind: DiagramKind): Pick<ViewKind, 'inspector' | 'palette'> {
  return KINDS[diagramKind(kind)]
}

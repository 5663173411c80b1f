import type { DiagramKind } from '#renderer/model/kinds/diagram.ts'

interface ViewKind {
  /** Boards are drawn on the canvas, all else on a page of its own. */
  readonly body: 'board' | 'drawing' | 'laidOut'
  readonly palette: boolean
  readonly inspector: boolean
}

const BOARD: ViewKind = { body: 'board', palette: true, inspector: true }
const PAGE: ViewKind = { body: 'laidOut', palette: false, inspector: false }

const KINDS: Readonly<Record<DiagramKind, ViewKind>> = {
  layer7: BOARD,
  container: BOARD,
  sheet: PAGE,
  map: PAGE,
  technology: PAGE,
  drawing: { ...PAGE, body: 'drawing' },
  chart: { ...PAGE, inspector: true },
  conway: PAGE,
}

export function viewBody(kind: DiagramKind): ViewKind['body'] {
  return KINDS[kind].body
}

export function docksOf(kind: DiagramKind): Pick<ViewKind, 'inspector' | 'palette'> {
  return KINDS[kind]
}

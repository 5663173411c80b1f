import type { DiagramKind } from '../kinds/diagram.ts'
import type { ElementKind } from '../kinds/elementKinds.ts'

/** The kinds of element that a card can stand for. */
export const CANVAS_KINDS = [
  'application',
  'component',
  'actor',
  'platform',
  'platformService',
  'buildingBlock',
] as const satisfies readonly ElementKind[]

/** Boards keep where their cards stand; every other view is laid out as it is read. */
export function isBoardKind(kind: DiagramKind): boolean {
  return kind === 'layer7' || kind === 'container'
}

export function canPlaceKind(
  kind: ElementKind,
  diagramKind: DiagramKind,
): { readonly ok: true } | { readonly ok: false; readonly reason: 'placement.notOnACanvas' } {
  const isPlaceable = isBoardKind(diagramKind) && CANVAS_KINDS.some((each) => each === kind)
  return isPlaceable ? { ok: true } : { ok: false, reason: 'placement.notOnACanvas' }
}

import type { StoredDiagram } from '../kinds/diagram.ts'

/** The drawings that are about an element. */
export function drawingsAnchoredTo(
  views: readonly StoredDiagram[],
  elementId: string,
): { id: string; name: string }[] {
  return drawings(views)
    .filter((view) => view.elementId === elementId)
    .map(({ id, name }) => ({ id, name }))
}

/** The pictures that a scope needs for its drawings, beside those of its library. */
export function drawingPictureAddresses(views: readonly StoredDiagram[]): string[] {
  return drawings(views).flatMap(({ drawing }) => drawing?.picture ?? [])
}

function drawings(views: readonly StoredDiagram[]): StoredDiagram[] {
  return views.filter(({ kind }) => kind === 'drawing')
}

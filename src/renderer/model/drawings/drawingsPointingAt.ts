import type { StoredDiagram } from '../kinds/diagram.ts'

/** The drawings with a shape that stands for an element. */
export function drawingsPointingAt(
  views: readonly StoredDiagram[],
  elementId: string,
): { id: string; name: string }[] {
  return views
    .filter(
      ({ kind, drawing }) =>
        kind === 'drawing' && drawing?.links.some((link) => link.elementId === elementId),
    )
    .map(({ id, name }) => ({ id, name }))
}

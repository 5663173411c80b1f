import type { DiagramKind, StoredDiagram } from '#renderer/model/boards/diagram.ts'
import type { ElementKind } from '#renderer/model/elements/elementKinds.ts'

const PALETTES: { readonly [kind in DiagramKind]?: readonly ElementKind[] } = {
  layer7: ['application', 'actor', 'platform', 'buildingBlock'],
  container: ['component', 'actor', 'application', 'platform'],
  technology: ['platformService', 'platform'],
}

/** The kinds of element that a view may hold, in the order of its palette. */
export function allowedKindsOn({ kind }: Pick<StoredDiagram, 'kind'>): readonly ElementKind[] {
  return PALETTES[kind] ?? []
}

import type { DiagramKind, StoredDiagram } from '#renderer/model/kinds/diagram.ts'

import type { PaletteKind } from './paletteLabel.ts'

const KINDS: { readonly [kind in DiagramKind]?: readonly PaletteKind[] } = {
  layer7: ['application', 'actor', 'platform', 'buildingBlock'],
  container: ['component', 'actor', 'application', 'platform'],
  technology: ['platformService', 'platform'],
}

/** The kinds of element that a view may hold, in the order of its palette. */
export function allowedKindsOn({ kind }: Pick<StoredDiagram, 'kind'>): readonly PaletteKind[] {
  return KINDS[kind] ?? []
}

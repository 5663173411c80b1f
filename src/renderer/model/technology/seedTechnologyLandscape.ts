import type { StoredDiagram } from '../kinds/diagram.ts'
import type { ElementKind } from '../kinds/elementKinds.ts'
import { nodeKey } from './landscapeEdges.ts'

/** More rows than this do not fit on a screen, so their groups start folded. */
const MOST_UNFOLDED = 40

/** A first view of the technology. It is drawn from the model, so it holds nothing of its own. */
export function seedTechnologyLandscape({
  id,
  name,
}: {
  readonly id: string
  readonly name: string
}): StoredDiagram {
  return { id, kind: 'technology', name, members: [] }
}

export function startsFolded(applications: number): boolean {
  return applications > MOST_UNFOLDED
}

/** The card by which a landscape shows an element, for the kinds that have one. */
export function cardFor(kind: ElementKind, elementId: string): string | undefined {
  switch (kind) {
    case 'application':
      return nodeKey('application', elementId)
    case 'platformService':
      return nodeKey('service', elementId)
    case 'platform':
      return nodeKey('platform', elementId)
    default:
      return undefined
  }
}

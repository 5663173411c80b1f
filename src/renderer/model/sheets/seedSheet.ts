import type { StoredDiagram } from '../kinds/diagram.ts'
import type { Element } from '../kinds/element.ts'
import { rootsOfKind } from './functionTree.ts'

type Named = Pick<StoredDiagram, 'id' | 'name'>

/** A new sheet draws the journey of the scope, where there is one and no other, and the functions at the top. */
export function seedSheet(elements: readonly Element[], { id, name }: Named): StoredDiagram {
  const [journey, ...others] = rootsOfKind(elements, 'step')
  const areas = rootsOfKind(elements, 'function').map((root) => root.id)
  return {
    id,
    kind: 'sheet',
    name,
    ...(journey && others.length === 0 && { journeyId: journey.id }),
    ...(areas.length > 0 && { areas }),
    paper: 'wide',
    members: [],
    geometry: { nodes: [] },
  }
}

export function seedMap({ id, name }: Named): StoredDiagram {
  return { id, kind: 'map', name, members: [], geometry: { nodes: [] } }
}

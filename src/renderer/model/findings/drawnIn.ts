import { readOnce } from '#shared/readOnce.ts'

import type { StoredDiagram } from '../kinds/diagram.ts'
import type { Element } from '../kinds/element.ts'
import { isTechnology } from '../kinds/elementKinds.ts'
import type { StoredModel } from '../kinds/workingModel.ts'
import { isUnit, unitsBelow } from '../organisation/units.ts'

type Drawn = Pick<StoredModel, 'elements' | 'diagrams'>

/** Whether any view of a scope shows an element. */
export function drawnIn(model: Drawn, id: string): boolean {
  return allDrawn(model).has(id)
}

const allDrawn = readOnce(
  ({ elements, diagrams }: Drawn): ReadonlySet<string> =>
    new Set(
      diagrams.flatMap((diagram) => [
        ...diagram.members.map(({ id }) => id),
        ...(diagram.drawing?.links ?? []).map(({ elementId }) => elementId),
        ...laidOut(diagram, elements),
      ]),
    ),
)

/** What a view reads from the model by itself, so that it needs no members. */
function laidOut(diagram: StoredDiagram, elements: readonly Element[]): readonly string[] {
  const idsWhere = (isShown: (element: Element) => boolean) => elements.filter(isShown).map(({ id }) => id)
  switch (diagram.kind) {
    case 'chart':
      return idsWhere(isUnit)
    case 'map':
      return idsWhere(({ kind }) => kind === 'function')
    case 'sheet': {
      const { journeyId, showActors = true } = diagram
      const { areas = idsWhere(({ kind, parentId }) => kind === 'function' && parentId === undefined) } =
        diagram
      const trees = journeyId === undefined ? areas : [...areas, journeyId]
      const actors = showActors ? idsWhere(({ kind }) => kind === 'actor') : []
      return [...trees, ...trees.flatMap((root) => unitsBelow(elements, root)), ...actors]
    }
    case 'technology':
      return idsWhere(isTechnology)
    default:
      return []
  }
}

import { byName } from '#shared/order.ts'

import type { DiagramKind } from '../kinds/diagram.ts'
import type { Element } from '../kinds/element.ts'
import type { ElementKind } from '../kinds/elementKinds.ts'
import type { Diagram } from '../kinds/workingBoard.ts'
import type { Model } from '../kinds/workingModel.ts'

export interface DocumentedGroup {
  readonly kind: ElementKind
  readonly elements: readonly Element[]
}

/** In the order in which documentation lists them. */
const KIND_ORDER: readonly ElementKind[] = [
  'application',
  'component',
  'actor',
  'function',
  'process',
  'step',
  'platform',
  'platformService',
]

/** What a view draws that keeps no members of its own. */
const LAID_OUT_KINDS: { readonly [K in DiagramKind]?: readonly ElementKind[] } = {
  sheet: ['actor', 'function', 'step'],
  map: ['function'],
  chart: ['actor'],
  conway: ['actor', 'application'],
  technology: ['platform', 'platformService'],
}

/** The elements whose documentation is read beside a view; without one, all that the scope defines itself. */
export function documentedElements(
  { elements, relations }: Pick<Model, 'elements' | 'relations'>,
  view?: Pick<Diagram, 'kind' | 'members' | 'drawing'>,
): DocumentedGroup[] {
  const listed = [...elements.values()]
    .filter(view ? isShownOn(view, relations) : ({ ref }) => !ref)
    .toSorted((one, other) => byName(one.name, other.name))
  return KIND_ORDER.map((kind) => ({
    kind,
    elements: listed.filter((element) => element.kind === kind),
  })).filter((group) => group.elements.length > 0)
}

function isShownOn(
  { kind, members, drawing }: Pick<Diagram, 'kind' | 'members' | 'drawing'>,
  relations: Model['relations'],
) {
  const kinds = LAID_OUT_KINDS[kind]
  if (kinds) {
    const tasks = [...relations.values()].filter(({ type }) => type === 'assigned')
    const busy = new Set(tasks.map(({ sourceId }) => sourceId))
    // A sheet leaves out the units that do nothing.
    const isLeftOut = ({ id, unitTypeId }: Element) => kind === 'sheet' && unitTypeId && !busy.has(id)
    return (element: Element) => kinds.includes(element.kind) && !isLeftOut(element)
  }

  const linked = kind === 'drawing' && drawing && new Set(drawing.links.map(({ elementId }) => elementId))
  return ({ id }: Element) => (linked || members).has(id)
}

import { canPlaceKind } from '../boards/canvasKinds.ts'
import { definitionOf, standInOf } from '../elements/standIns.ts'
import type { StoredDiagram } from '../kinds/diagram.ts'
import type { Element } from '../kinds/element.ts'
import type { StoredModel } from '../kinds/workingModel.ts'
import type { KnownElements } from './knownElements.ts'

type LibraryRefusal = 'library.alreadyDrawn' | 'library.notABoard' | 'library.unknownId'

/** What it means to bring an element onto a board. */
export type LibraryPlan =
  | { readonly refused: LibraryRefusal }
  /** The scope holds it: it is only drawn. */
  | { readonly kind: 'draw'; readonly element: Element }
  /** Another scope defines it, and goes on answering for it. */
  | { readonly kind: 'standIn'; readonly element: Element; readonly owner: string }
  /** Nobody defines it: the scope may, or only draws it where others already do. */
  | { readonly kind: 'unowned'; readonly own: Element; readonly drawOnly?: Element }

interface Asked {
  readonly id: string
  /** The path of the open scope. */
  readonly scope: string
  readonly model: Pick<StoredModel, 'elements'>
  readonly diagram: Pick<StoredDiagram, 'kind' | 'members'>
  readonly index: Pick<KnownElements, 'lookup'>
}

export function planFromLibrary({ id, scope, model, diagram, index }: Asked): LibraryPlan {
  // What was made a moment ago is not in the index yet.
  const held = model.elements.find((element) => element.id === id)
  const known = index.lookup(id)
  const entry = held ?? known
  if (!entry) return { refused: 'library.unknownId' }
  if (!canPlaceKind(entry.kind, diagram.kind).ok) return { refused: 'library.notABoard' }
  if (diagram.members.some((member) => member.id === id)) return { refused: 'library.alreadyDrawn' }
  if (held) return { kind: 'draw', element: held }

  const { master, cachedRef } = known!
  if (master !== undefined && master !== scope) {
    return { kind: 'standIn', element: standInOf(entry, master), owner: master }
  }
  return {
    kind: 'unowned',
    own: definitionOf(entry),
    ...(cachedRef !== undefined && { drawOnly: standInOf(entry, cachedRef) }),
  }
}

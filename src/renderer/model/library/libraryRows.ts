import { byId, byName } from '#shared/order.ts'

import type { StoredDiagram } from '../kinds/diagram.ts'
import { isTechnology } from '../kinds/elementKinds.ts'
import type { StoredModel } from '../kinds/workingModel.ts'
import type { KnownElement, KnownElements } from './knownElements.ts'

/** An element that can be brought onto a board. */
export interface LibraryRow extends Pick<KnownElement, 'id' | 'kind' | 'master' | 'name'> {
  /** The open scope holds it. */
  readonly held: boolean
  /** In words: for which building block it was chosen. */
  readonly chosen?: string
}

const NONE: ReadonlyMap<string, string> = new Map()

/** The applications, platforms and services of the organisation that a board does not draw; those chosen for a block first. */
export function libraryRows(
  index: Pick<KnownElements, 'entries' | 'register'>,
  { elements }: Pick<StoredModel, 'elements'>,
  board: Pick<StoredDiagram, 'members'>,
  chosenAs: ReadonlyMap<string, string> = NONE,
): readonly LibraryRow[] {
  const drawn = new Set(board.members.map(({ id }) => id))
  const held = new Set(elements.map(({ id }) => id))
  const technology = index
    .entries()
    .filter(isTechnology)
    .toSorted((one, other) => byName(one.name, other.name) || byId(one.id, other.id))
  const rows = [...index.register(), ...technology]
    .filter(({ id }) => !drawn.has(id))
    .map(({ id, name, kind, master }): LibraryRow => {
      const chosen = chosenAs.get(id)
      return {
        id,
        name,
        kind,
        held: held.has(id),
        ...(master !== undefined && { master }),
        ...(chosen !== undefined && { chosen }),
      }
    })
  return [...rows.filter(({ chosen }) => chosen), ...rows.filter(({ chosen }) => !chosen)]
}

import { given } from '#shared/given.ts'
import { byId, byName } from '#shared/order.ts'

import type { Element } from '../kinds/element.ts'
import { recordsById } from '../kinds/remembered.ts'
import type { StoredModel } from '../kinds/workingModel.ts'
import type { LandscapeOptions } from './landscape.ts'

/** The element at the far end of a line, as a report tells of it. */
export interface ReportEnd {
  readonly id: string
  /** Its id where nobody knows it. */
  readonly name: string
  /** This scope holds it, or the organisation knows it. */
  readonly known: boolean
  readonly kind?: Element['kind']
  /** The scope that keeps it, when that is another one. */
  readonly where?: string
}

export interface Named {
  readonly id: string
  readonly name: string
}

export type Landscape = Pick<StoredModel, 'elements' | 'relations'>

export function namedInOrder(one: Named, other: Named): number {
  return byName(one.name, other.name) || byId(one.id, other.id)
}

/** Reads ends off the model, and off what the organisation knows of them. */
export function endsOf({ elements }: Landscape, { describe }: LandscapeOptions) {
  const held = recordsById(elements)
  const nameOf = (id: string) => describe?.(id)?.name ?? held.get(id)?.name ?? id
  return {
    named: (id: string): Named => ({ id, name: nameOf(id) }),
    end(id: string): ReportEnd {
      const [element, said] = [held.get(id), describe?.(id)]
      return given({
        id,
        name: nameOf(id),
        known: element !== undefined || said !== undefined,
        kind: element?.kind ?? said?.kind,
        where: said?.where,
      })
    },
    /** The application of a component. */
    applicationOf(id: string): string | undefined {
      const { kind, parentId } = { ...describe?.(id), ...held.get(id) }
      return kind === 'component' ? parentId : undefined
    },
  }
}

/** The options with each line once: this scope's own copy of it counts. */
export function withEachLineOnce({ relations }: Landscape, options: LandscapeOptions): LandscapeOptions {
  const own = new Set(relations.map(({ id }) => id))
  const others = (options.elsewhere ?? []).filter(({ id }) => !own.has(id))
  return { ...options, elsewhere: [...new Map(others.map((row) => [row.id, row])).values()] }
}

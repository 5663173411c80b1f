import type { PairEnds } from './pairId.ts'

/** What the reader beside the map tells of. */
export type Chosen =
  | ({ readonly kind: 'pair' } & PairEnds)
  | { readonly kind: 'application' | 'unit'; readonly id: string }
  | { readonly kind: 'none' }

interface OnMap {
  /** Whether it is a column, or a unit of the organisation that may stand under one. */
  isUnit(id: string): boolean
  isApplication(id: string): boolean
}

export function chosenOnMap(pair: PairEnds | undefined, elementId: string | undefined, map: OnMap): Chosen {
  if (pair) return { kind: 'pair', ...pair }
  if (elementId === undefined) return { kind: 'none' }
  if (map.isUnit(elementId)) return { kind: 'unit', id: elementId }
  return map.isApplication(elementId) ? { kind: 'application', id: elementId } : { kind: 'none' }
}

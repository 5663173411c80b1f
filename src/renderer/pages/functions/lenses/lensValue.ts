import { phaseAt } from '#renderer/model/elements/liveness.ts'
import { heatOf, ratingOn } from '#renderer/model/elements/ratings.ts'
import { type AspectScale, scaleOf } from '#renderer/model/kinds/aspectScales.ts'
import type { Element } from '#renderer/model/kinds/element.ts'
import type { Coverage, ScopeOnDay } from '#renderer/model/sheets/scopeOnDay.ts'

/** The questions that a sheet colours its functions by, beside the scales of the organisation. */
export type NamedLens = 'coveredBy' | 'domains' | 'lifecycle' | 'retiring' | 'who'
export type SheetLens = NamedLens | `aspect:${string}`

const HEAT_STEPS = 5

/** What a lens says of one element. */
export interface LensValue {
  readonly value: string
  /** A short text for the end of a row: a count or a rating. */
  readonly said?: string
  /** The ids of the actors, applications or scopes that it is about. */
  readonly names?: readonly string[]
  /** How strongly a rating is coloured, from 1 to 5. */
  readonly heat?: number
}

/** What the lenses read: the scope on a day, and what the organisation says beside it. */
export interface LensFacts {
  readonly on: Pick<ScopeOnDay, 'coverage' | 'coveredParts' | 'ownCoverage' | 'takenUp'>
  readonly day: string
  /** Whether an element goes, in whichever scope it is kept. */
  retiring(id: string): boolean
  readonly scales: readonly AspectScale[]
}

const NAMED: Readonly<Record<NamedLens, (element: Element, facts: LensFacts) => LensValue>> = {
  coveredBy({ id }, facts) {
    const own = facts.on.ownCoverage(id)
    const parts = facts.on.coveredParts(id)
    // What is said of the function itself holds for all of it, and what is said of its parts only once none is open.
    const isWhole = own.coverage !== 'uncovered' || parts.covered < parts.count
    return covered(isWhole ? own : facts.on.coverage(id), facts)
  },
  who({ id }, { on }) {
    const names = on.ownCoverage(id).assignedTo
    return names.length > 0 ? { value: 'held', names } : { value: 'nobody' }
  },
  domains({ id, scopes = [] }, { on }) {
    const taken = on.takenUp.get(id) ?? []
    if (taken.length > 0) return { value: 'taken', names: taken }
    return scopes.length > 0 ? { value: 'handed', names: scopes } : { value: 'none' }
  },
  lifecycle: (element, { day }) => ({ value: phaseAt(element, day) }),
  retiring({ id }, { on, retiring }) {
    const names = on.coverage(id).supportedBy.filter(retiring)
    return names.length > 0 ? { value: 'retiring', names } : { value: 'not' }
  },
}

export function isNamedLens(lens: string): lens is NamedLens {
  return Object.hasOwn(NAMED, lens)
}

export function lensValue(element: Element, lens: SheetLens, facts: LensFacts): LensValue {
  return isNamedLens(lens) ? NAMED[lens](element, facts) : rated(element, lens.slice('aspect:'.length), facts)
}

export function covered(
  { coverage, supportedBy }: Coverage,
  { retiring }: Pick<LensFacts, 'retiring'>,
): LensValue {
  if (coverage === 'uncovered') return { value: 'none' }
  if (coverage === 'manual') return { value: 'people' }
  return { value: supportedBy.some(retiring) ? 'moving' : 'apps', said: String(supportedBy.length) }
}

function rated(element: Element, key: string, { scales }: Pick<LensFacts, 'scales'>): LensValue {
  const scale = scaleOf(scales, key)
  const rating = scale && ratingOn(element, scale)
  if (!scale || rating === undefined) return { value: 'unrated' }
  const said = String(rating)
  return { value: said, said, heat: 1 + Math.round(heatOf(scale, rating) * (HEAT_STEPS - 1)) }
}

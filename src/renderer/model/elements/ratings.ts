import { type AspectScale, onScale } from '../kinds/aspectScales.ts'
import type { Element } from '../kinds/element.ts'
import { isPlainRecord } from '../lists/plainData.ts'

type Ratings = NonNullable<Element['ratings']>

/** A rating that its scale no longer reaches counts as none. */
export function ratingOn({ ratings }: Pick<Element, 'ratings'>, scale: AspectScale): number | undefined {
  const rating = heldRating(ratings, scale.key)
  return onScale(scale, rating) ? rating : undefined
}

/** How far up its scale a rating stands, from 0 to 1. */
export function heatOf({ min, max }: AspectScale, rating: number): number {
  return (rating - min) / (max - min)
}

/** Whether an element cannot carry its ratings. The scales are the organisation's, so they are not asked. */
export function ratingsRefusal({ kind, ratings }: Pick<Element, 'kind' | 'ratings'>): boolean {
  if (ratings === undefined) return false
  return kind !== 'function' || !isPlainRecord(ratings) || !Object.values(ratings).every(Number.isInteger)
}

export function withRating(
  ratings: Ratings | undefined,
  scale: string,
  value: number | undefined,
): Ratings | undefined {
  const next = new Map(Object.entries(ratings ?? {}))
  if (value === undefined) next.delete(scale)
  else next.set(scale, value)
  return next.size > 0 ? Object.fromEntries(next) : undefined
}

/** Scales may be called like something that every object has. */
export function heldRating(ratings: Ratings | undefined, scale: string): number | undefined {
  return ratings && Object.hasOwn(ratings, scale) ? ratings[scale] : undefined
}

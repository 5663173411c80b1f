import { readOnce } from '#shared/readOnce.ts'

import type { Element } from '../kinds/element.ts'
import { recordsById } from '../kinds/remembered.ts'
import { grouped } from '../lists/grouped.ts'
import { unitsAbove } from './units.ts'

/**
 * The names of units, for where their places are not seen. Units of one name, such as the same ward of two hospitals,
 * say beside it what they stand in, as far up as tells them apart.
 */
export const unitNames = readOnce(
  (units: readonly Pick<Element, 'id' | 'kind' | 'name' | 'parentId'>[]): ReadonlyMap<string, string> => {
    const named = grouped(units, ({ kind, name }) => (kind === 'actor' ? [name] : []))
    return new Map(
      [...named].flatMap(([name, [first, ...others]]) => {
        if (others.length === 0) return [[first.id, name] as const]
        const ways = [first, ...others].map(({ id }) => ({
          id,
          above: unitsAbove(units, id).map((each) => recordsById(units).get(each)?.name ?? each),
        }))
        const highest = Math.max(...ways.map(({ above }) => above.length))
        const within = (above: readonly string[], steps: number) => above.slice(0, steps).join(', ')
        let steps = 1
        while (steps < highest && new Set(ways.map(({ above }) => within(above, steps))).size < ways.length)
          steps += 1
        return ways.map(
          ({ id, above }) => [id, above.length > 0 ? `${name} (${within(above, steps)})` : name] as const,
        )
      }),
    )
  },
)

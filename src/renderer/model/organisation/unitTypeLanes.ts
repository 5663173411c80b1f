import type { UnitType } from '../kinds/unitType.ts'
import { inOwnOrder } from './ownOrder.ts'

export interface UnitTypeLanes {
  /** From 1: the types that may sit at the top. */
  readonly lanes: readonly { readonly lane: number; readonly types: readonly UnitType[] }[]
  /** By the id of the type. */
  readonly laneOf: ReadonlyMap<string, number>
  /** The types to which no way leads from the top. */
  readonly nowhere: readonly UnitType[]
  readonly sitsIn: readonly SitsIn[]
}

/** That units of a type may sit in units of another; without that, at the top. */
interface SitsIn {
  readonly type: string
  readonly sitsIn?: string
  /** It closes a loop, so it decides no lane. */
  readonly loop?: true
}

const TOP = Symbol('top')
type Place = string | typeof TOP

/** The unit types in lanes from the top: the longest way there decides the lane. */
export function unitTypeLanes(unitTypes: readonly UnitType[]): UnitTypeLanes {
  const types = inOwnOrder(unitTypes)
  const known = new Set(types.map(({ id }) => id))
  const links = types.flatMap(({ id: type, top, within }) => [
    ...(top ? [{ type, place: TOP as Place }] : []),
    ...[...new Set(within)].filter((id) => known.has(id)).map((place): Link => ({ type, place })),
  ])
  const { finished, cut } = walkFromTop(links)

  const laneAt = new Map<Place, number>([[TOP, 0]])
  for (const place of finished.toReversed()) {
    const below = (laneAt.get(place) ?? 0) + 1
    for (const link of links.filter((each) => each.place === place && !cut.has(each))) {
      laneAt.set(link.type, Math.max(laneAt.get(link.type) ?? 0, below))
    }
  }

  const laneOf = new Map(types.flatMap(({ id }) => (laneAt.has(id) ? [[id, laneAt.get(id)!] as const] : [])))
  const lanes = [...new Set(laneOf.values())].toSorted((one, other) => one - other)
  return {
    lanes: lanes.map((lane) => ({ lane, types: types.filter(({ id }) => laneOf.get(id) === lane) })),
    laneOf,
    nowhere: types.filter(({ id }) => !laneOf.has(id)),
    sitsIn: links.map((link) => ({
      type: link.type,
      ...(link.place !== TOP && { sitsIn: link.place }),
      ...(cut.has(link) && { loop: true as const }),
    })),
  }
}

interface Link {
  readonly type: string
  readonly place: Place
}

/** The places in the order in which all below them was seen, and the links that lead back into their own way. */
function walkFromTop(links: readonly Link[]) {
  const finished: Place[] = []
  const cut = new Set<Link>()
  const onTheWay = new Set<Place>()
  const walk = (place: Place) => {
    onTheWay.add(place)
    for (const link of links.filter((each) => each.place === place)) {
      if (onTheWay.has(link.type)) cut.add(link)
      else if (!finished.includes(link.type)) walk(link.type)
    }
    onTheWay.delete(place)
    finished.push(place)
  }
  walk(TOP)
  return { finished, cut }
}

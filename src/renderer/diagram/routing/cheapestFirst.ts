/** What costs nearly the same comes in any order: no list has to be sorted for that. */
const ALIKE = 8

/** Places that wait to be looked at, the cheapest first. */
export interface Waiting {
  /** Begins anew, for costs below the given most. `forget` hears of all that was added since the last time. */
  begin(most: number, forget: (place: number) => void): void
  add(place: number, cost: number): void
  /** The next one, or -1. A place that costs less by now was looked at when its turn came for that. */
  next(costNow: (place: number) => number): number
}

export function cheapestFirst(): Waiting {
  const places = [0]
  /** For each the one that was added before it at about the same cost; 0 is none. */
  const before = [0]
  let count = 0
  /** By about what they cost, the one that was added last. */
  let last = new Int32Array()
  let about = 0

  return {
    begin(most, forget) {
      for (; count > 0; count--) forget(places[count]!)
      last = new Int32Array(Math.ceil(most / ALIKE))
      about = 0
    },
    add(place, cost) {
      const at = (cost / ALIKE) | 0
      count++
      places[count] = place
      before[count] = last[at]!
      last[at] = count
    },
    next(costNow) {
      for (; about < last.length; about++) {
        while (last[about]! > 0) {
          const place = places[last[about]!]!
          last[about] = before[last[about]!]!
          if (((costNow(place) / ALIKE) | 0) >= about) return place
        }
      }
      return -1
    },
  }
}

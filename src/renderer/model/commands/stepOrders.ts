import { RECORD_LIST_NAMES, type RecordListName } from '../kinds/recordLists.ts'
import type { ListOrders } from '../kinds/workingModel.ts'

/** Up to here a part of an order is copied as a whole; a longer one is cut before it changes. */
const LONGEST = 1024
/** Up to here a search for each id is faster than one walk through the whole list. */
const FEW = 16

/**
 * The order of a list while a step changes it, in parts, so that a change copies one of them. A step that adds or
 * removes thousands of records would else copy a long list for each.
 */
class StepOrder {
  readonly #parts: readonly (readonly string[])[]
  #ids: readonly string[] | undefined

  constructor(parts: readonly (readonly string[])[]) {
    this.#parts = parts
  }

  /** The whole list, made once somebody reads it. */
  get ids(): readonly string[] {
    return (this.#ids ??= ([] as readonly string[]).concat(...this.#parts))
  }

  placeOf(id: string): number {
    let before = 0
    for (const part of this.#parts) {
      const at = part.indexOf(id)
      if (at >= 0) return before + at
      before += part.length
    }
    return -1
  }

  with(id: string, at?: number): StepOrder {
    const last = this.#parts.length - 1
    if (at !== undefined) return this.#changed(at, (part, within) => part.toSpliced(within, 0, id))
    const end = this.#parts[last]
    return new StepOrder(
      end === undefined || end.length >= LONGEST
        ? [...this.#parts, [id]]
        : this.#parts.with(last, [...end, id]),
    )
  }

  without(id: string): StepOrder {
    const at = this.placeOf(id)
    return at < 0 ? this : this.#changed(at, (part, within) => part.toSpliced(within, 1))
  }

  #changed(at: number, change: (part: readonly string[], within: number) => readonly string[]): StepOrder {
    const parts = this.#parts.flatMap((part) => (part.length > LONGEST ? cut(part) : [part]))
    let before = 0
    for (const [index, part] of parts.entries()) {
      if (at < before + part.length || index === parts.length - 1)
        return new StepOrder(parts.with(index, change(part, at - before)))
      before += part.length
    }
    return new StepOrder([change([], 0)])
  }
}

function cut(part: readonly string[]): (readonly string[])[] {
  const count = Math.ceil((2 * part.length) / LONGEST)
  return Array.from({ length: count }, (_, at) => part.slice((at * LONGEST) / 2, ((at + 1) * LONGEST) / 2))
}

type Changing = { readonly [L in RecordListName]?: StepOrder }

const changing = new WeakMap<ListOrders, Changing>()

function orderOf(orders: ListOrders, list: RecordListName): StepOrder {
  return changing.get(orders)?.[list] ?? new StepOrder([orders[list]])
}

function withStepOrder(orders: ListOrders, list: RecordListName, order: StepOrder): ListOrders {
  const now: Changing = { ...changing.get(orders), [list]: order }
  const next = {} as { -readonly [L in RecordListName]: ListOrders[L] }
  for (const name of RECORD_LIST_NAMES) {
    const changed = now[name]
    if (changed) Object.defineProperty(next, name, { enumerable: true, get: () => changed.ids })
    else next[name] = orders[name]
  }
  changing.set(next, now)
  return next
}

/** With the id at the place given, else last. */
export function withId(orders: ListOrders, list: RecordListName, id: string, at?: number): ListOrders {
  return withStepOrder(orders, list, orderOf(orders, list).with(id, at))
}

export function withoutIds(orders: ListOrders, list: RecordListName, ids: readonly string[]): ListOrders {
  if (ids.length <= FEW)
    return withStepOrder(
      orders,
      list,
      ids.reduce((left, id) => left.without(id), orderOf(orders, list)),
    )
  const gone = new Set(ids)
  return withStepOrder(orders, list, new StepOrder([orders[list].filter((id) => !gone.has(id))]))
}

/** Where the record stands in its list; asked of the orders, it does not make the whole list. */
export function placeOf(orders: ListOrders, list: RecordListName, id: string): number {
  return orderOf(orders, list).placeOf(id)
}

/** A few ids as they stand in their list. */
export function inOrder(orders: ListOrders, list: RecordListName, ids: readonly string[]): readonly string[] {
  if (ids.length < 2) return ids
  const places = placesOf(orders, list, ids)
  return ids.toSorted((one, other) => (places.get(one) ?? 0) - (places.get(other) ?? 0))
}

export function placesOf(
  orders: ListOrders,
  list: RecordListName,
  ids: readonly string[],
): ReadonlyMap<string, number> {
  if (ids.length <= FEW) return new Map(ids.map((id) => [id, placeOf(orders, list, id)]))
  const asked = new Set(ids)
  const places = new Map<string, number>()
  orders[list].forEach((id, at) => asked.has(id) && places.set(id, at))
  return places
}

/** The orders as plain lists, once no more changes of them follow. */
export function joined(orders: ListOrders): ListOrders {
  return changing.has(orders) ? { ...orders } : orders
}

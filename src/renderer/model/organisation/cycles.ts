/** Who leads on to whom, by key. Every key that is led to has an entry of its own. */
export type Links = ReadonlyMap<string, readonly string[]>

interface Visit {
  readonly key: string
  readonly number: number
  /** The earliest open visit that can be reached from here. */
  low: number
  /** The next of its links to follow. */
  at: number
}

/**
 * The groups in which everybody leads to everybody, each in the order visited (Tarjan). The path is kept in a list,
 * since a long one would exhaust the stack.
 */
export function strongComponents(next: Links): string[][] {
  const components: string[][] = []
  const numbers = new Map<string, number>()
  const open: string[] = []
  const isOpen = new Set<string>()
  const visit = (key: string): Visit => {
    const number = numbers.size
    numbers.set(key, number)
    open.push(key)
    isOpen.add(key)
    return { key, number, low: number, at: 0 }
  }

  for (const root of next.keys()) {
    const path = numbers.has(root) ? [] : [visit(root)]
    for (let here = path.at(-1); here; here = path.at(-1)) {
      const link = next.get(here.key)?.[here.at]
      here.at += 1
      if (link !== undefined) {
        if (!numbers.has(link)) path.push(visit(link))
        else if (isOpen.has(link)) here.low = Math.min(here.low, numbers.get(link)!)
        continue
      }

      path.pop()
      const from = path.at(-1)
      if (from) from.low = Math.min(from.low, here.low)
      if (here.low < here.number) continue
      const component = open.splice(open.lastIndexOf(here.key))
      for (const key of component) isOpen.delete(key)
      components.push(component)
    }
  }
  return components
}

/** One of the shortest ways from the start back to it within its group; the start alone where there is none. */
export function cycleFrom(start: string, next: Links, component: readonly string[]): string[] {
  const inside = new Set(component)
  const reachedFrom = new Map<string, string | undefined>([[start, undefined]])
  // What is reached meanwhile is walked too, so the nearest come first.
  for (const key of reachedFrom.keys()) {
    for (const link of next.get(key) ?? []) {
      if (link === start) return wayTo(key, reachedFrom)
      if (inside.has(link) && !reachedFrom.has(link)) reachedFrom.set(link, key)
    }
  }
  return [start]
}

function wayTo(end: string, reachedFrom: ReadonlyMap<string, string | undefined>): string[] {
  const way: string[] = []
  for (let key: string | undefined = end; key !== undefined; key = reachedFrom.get(key)) way.push(key)
  return way.toReversed()
}

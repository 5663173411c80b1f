import { scopeSegments } from '#renderer/model/kinds/scopePaths.ts'
import { byId } from '#shared/order.ts'

/** The scopes that are the fewest steps through the tree away come first. */
export function nearestScopes(paths: readonly string[], here: string): string[] {
  const stepsTo = new Map(paths.map((path) => [path, stepsBetween(here, path)]))
  return [...stepsTo.keys()].toSorted(
    (one, other) => stepsTo.get(one)! - stepsTo.get(other)! || byId(one, other),
  )
}

function stepsBetween(one: string, other: string): number {
  const [up, down] = [scopeSegments(one), scopeSegments(other)]
  const parts = up.findIndex((segment, at) => segment !== down[at])
  const shared = parts < 0 ? up.length : parts
  return up.length + down.length - 2 * shared
}

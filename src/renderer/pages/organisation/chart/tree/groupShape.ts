import type { ChartUnit } from '#renderer/model/organisation/chartReading.ts'

export type GroupShape = 'across' | 'grid' | 'hanging'

/** From as many units on a list under their parent is longer than a screen. */
const GRID_FROM = 7

/** How the units under one are laid out: side by side while any of them shows units of its own. */
export function groupShape({ children }: ChartUnit, folded: ReadonlySet<string>): GroupShape {
  if (children.some((child) => child.children.length > 0 && !folded.has(child.id))) return 'across'
  return children.length >= GRID_FROM ? 'grid' : 'hanging'
}

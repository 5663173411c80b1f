import { byName } from '#shared/order.ts'

import { grouped } from '../lists/grouped.ts'
import type {
  ApplicationGroup,
  LandscapeApplication,
  PlatformNode,
  ServiceNode,
  TechnologyLandscape,
} from './landscape.ts'

type WordOf = (application: LandscapeApplication) => string | undefined

/** Put together by a key, those without it under the empty one. */
export function groupsBy(
  applications: readonly LandscapeApplication[],
  keyOf: WordOf,
  labelOf = keyOf,
): ApplicationGroup[] {
  const groups = grouped(applications, (application) => [keyOf(application) ?? ''])
  return Array.from(groups, ([key, rows]) => ({
    key,
    ...(key && { label: labelOf(rows[0]!) ?? key }),
    applications: rows,
  }))
}

/** The same landscape with its applications put together by another word. */
export function regroupedBy(landscape: TechnologyLandscape, by: 'category' | 'scope'): TechnologyLandscape {
  if (by === 'scope') return landscape
  const groups = groupsBy(applicationList(landscape), ({ category }) => category).toSorted(
    (one, other) => Number(one.key === '') - Number(other.key === '') || byName(one.key, other.key),
  )
  return { ...landscape, groups }
}

export function applicationList({ groups }: TechnologyLandscape): readonly LandscapeApplication[] {
  return groups.flatMap(({ applications }) => applications)
}

export interface ServiceRow {
  readonly node: ServiceNode
  readonly depth: number
}

/** Every service, each followed by those below it. */
export function serviceList({ services }: Pick<TechnologyLandscape, 'services'>): readonly ServiceRow[] {
  const listed = (node: ServiceNode, depth: number): ServiceRow[] => [
    { node, depth },
    ...node.children.flatMap((child) => listed(child, depth + 1)),
  ]
  return services.flatMap((root) => listed(root, 0))
}

export interface PlatformRow {
  readonly node: PlatformNode
  readonly depth: number
  /** The platforms over it, the nearest first. */
  readonly above: readonly PlatformNode[]
}

/** Every platform, each followed by those below it. */
export function platformList({ platforms }: Pick<TechnologyLandscape, 'platforms'>): readonly PlatformRow[] {
  const listed = (node: PlatformNode, above: readonly PlatformNode[]): PlatformRow[] => [
    { node, depth: above.length, above },
    ...node.children.flatMap((child) => listed(child, [node, ...above])),
  ]
  return platforms.flatMap((root) => listed(root, []))
}

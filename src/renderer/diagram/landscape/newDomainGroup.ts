import { clamp, expandRect, type Point, type Rect, rectsIntersect } from '#renderer/geometry/rectangles.ts'
import { spotNear } from '#renderer/geometry/spotNear.ts'
import { zoneRect } from '#renderer/geometry/zones.ts'
import type { BoardGroup, StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import { claimKey } from '#renderer/model/lists/ids.ts'
import type { Translate } from '#shared/words/interpolate.ts'

import { besideAll, FIRST_AT } from './besideAll.ts'

const DEFAULT_GROUP_SIZE = { width: 420, height: 280 }
const LEAST_SIDE = 120

/** Groups that are added without a place step aside from one another, and begin anew after this many. */
const STEPS = 5
const STEP = 36

interface NewGroup {
  readonly diagram: StoredDiagram
  readonly center?: Point
  /** What a group that nobody gave a place should not begin behind. */
  readonly clearOf?: readonly Rect[]
  readonly name?: string | undefined
  readonly color?: string | undefined
  readonly translate: Translate
}

export function newDomainGroup({ diagram, center, clearOf, name = '', color, translate }: NewGroup): {
  readonly group: BoardGroup
  readonly box: Rect
} {
  const { groups = [], geometry = {} } = diagram
  const unique = uniqueGroupName(
    name,
    groups.map((group) => group.name),
    translate,
  )
  const id = claimKey(unique, new Set(groups.map((group) => group.id)))
  const box = boxFor(zoneRect('landscape', geometry), groups.length, center, clearOf)
  const isFree = center !== undefined || !clearOf?.some((rect) => rectsIntersect(box, rect))
  return {
    group: { id, name: unique, ...(color !== undefined && { color }) },
    box: isFree ? box : (besideAll(box, diagram, clearOf) ?? box),
  }
}

/** The name, or the usual one where it is empty, with a number where it is taken. */
function uniqueGroupName(name: string, taken: readonly string[], translate: Translate): string {
  const base = name.trim() || translate('newName.domainGroup')
  if (!taken.includes(base)) return base
  let number = 2
  while (taken.includes(`${base} ${number}`)) number++
  return `${base} ${number}`
}

export function boxFor(
  landscape: Rect,
  groupCount: number,
  center?: Point,
  clearOf: readonly Rect[] = [],
): Rect {
  const width = Math.max(Math.min(DEFAULT_GROUP_SIZE.width, landscape.width), LEAST_SIDE)
  const height = Math.max(Math.min(DEFAULT_GROUP_SIZE.height, landscape.height), LEAST_SIDE)
  if (!center || !Number.isFinite(center.x + center.y)) {
    const offset = FIRST_AT + (groupCount % STEPS) * STEP
    const usual = { x: landscape.x + offset, y: landscape.y + offset, width, height }
    if (!clearOf.some((rect) => rectsIntersect(usual, rect))) return usual
    return { ...usual, ...spotNear(usual, expandRect(landscape, -FIRST_AT), clearOf) }
  }
  const within = (at: number, length: number, start: number, room: number) =>
    Math.max(start, clamp(at - length / 2, start, start + room - length))
  return {
    x: within(center.x, width, landscape.x, landscape.width),
    y: within(center.y, height, landscape.y, landscape.height),
    width,
    height,
  }
}

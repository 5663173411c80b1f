import { byId } from '#shared/order.ts'

import { expandRect, type Point, type Rect, rectContains, unionRects } from './rectangles.ts'

const GROUP_AROUND_PADDING = 28
/** Above the cards, for the group's name. */
const GROUP_LABEL_ROOM = 14
const MIN_GROUP_SIZE = 120

/** Where the first card of a group lies in the box around it. */
export const AIR_IN_GROUP: Point = { x: GROUP_AROUND_PADDING, y: GROUP_AROUND_PADDING + GROUP_LABEL_ROOM }

interface GroupBox extends Rect {
  readonly id: string
}

/** The box that holds the cards with air around them; nothing without cards. */
export function groupRectAround(memberRects: readonly Rect[]): Rect | undefined {
  const members = unionRects(memberRects)
  if (!members) return undefined
  const { x, y, width, height } = expandRect(members, GROUP_AROUND_PADDING)
  return {
    x,
    y: y - GROUP_LABEL_ROOM,
    width: Math.max(width, MIN_GROUP_SIZE),
    height: Math.max(height + GROUP_LABEL_ROOM, MIN_GROUP_SIZE),
  }
}

export function domainGroupRectMap(boxes: readonly GroupBox[] = []): Map<string, Rect> {
  return new Map(boxes.map(({ id, x, y, width, height }) => [id, { x, y, width, height }]))
}

/** The smallest group at the point, since groups may lie in one another. */
export function domainGroupForPoint(point: Point, groupRects: ReadonlyMap<string, Rect>): string | undefined {
  const area = ({ width, height }: Rect) => width * height
  const [smallest] = [...groupRects]
    .filter(([, rect]) => rectContains(rect, point))
    .toSorted(([id, rect], [otherId, other]) => area(rect) - area(other) || byId(id, otherId))
  return smallest?.[0]
}

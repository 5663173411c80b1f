import {
  expandRect,
  type Point,
  type Rect,
  rectCenter,
  rectContains,
  rectHolds,
  rectsIntersect,
} from '#renderer/geometry/rectangles.ts'

import { cardAt, cardRect, type LaidOut } from './tidyCards.ts'

/** What stands closer than this to something that steps aside goes along. */
const NEAR = 24

/**
 * What gives way where a group grows over something else, right or down as far as the group grows, each group with its
 * cards. What would then be stood on goes along, so that nothing comes to lie on another, and all else stays. Groups around
 * it grow too.
 */
export function roomForGroup({ cards, domainGroups }: LaidOut, before: Rect, now: Rect): LaidOut {
  const around = domainGroups.filter((group) => rectHolds(group, before))
  const beside = domainGroups.filter((group) => !around.includes(group))
  /** A card or a group stands or goes with the group in which it lies. */
  const wholeOf = (rect: Rect): Rect => {
    const group = beside.find((each) => area(each) > area(rect) && rectContains(each, rectCenter(rect)))
    return group ? wholeOf(group) : rect
  }
  const placed = cards.map((card) => ({ card, ...cardRect(card) }))
  const wholes = new Set([...beside, ...placed].map(wholeOf))

  const isRight = ({ x }: Rect) => x >= endOf(before)
  const isBelow = ({ y }: Rect) => y >= bottomOf(before)
  const growsOut = (edgeOf: (rect: Rect) => number) => around.some((group) => edgeOf(now) > edgeOf(group))
  const grownOver = [...wholes].filter(
    (whole) => rectsIntersect(whole, now) && !rectsIntersect(whole, before),
  )
  const givesDown = growsOut(bottomOf) || grownOver.some((whole) => !isRight(whole))
  const down = givesDown ? now.height - before.height : 0
  const givesAside = growsOut(endOf) || grownOver.some((whole) => !isBelow(whole) || down === 0)
  const right = givesAside ? now.width - before.width : 0

  const stepOf = (whole: Rect) => ({ x: isRight(whole) ? right : 0, y: isBelow(whole) ? down : 0 })
  const widened = <Group extends Rect>(group: Group) => ({
    ...group,
    width: group.width + right,
    height: group.height + down,
  })
  const staying = new Set([...wholes].filter((whole) => stepOf(whole).x !== 0 || stepOf(whole).y !== 0))
  const stepping = new Set<Rect>()
  const clear = (place: Rect, within?: Rect) => {
    const near = expandRect(place, NEAR)
    for (const whole of staying) {
      if (!rectsIntersect(whole, near) || (within && rectHolds(within, whole))) continue
      staying.delete(whole)
      stepping.add(whole)
    }
  }
  clear(now)
  for (const group of around) clear(widened(group), group)
  // Whatever joins them on the way is walked too.
  for (const whole of stepping) clear(movedRect(whole, stepOf(whole)))

  const aside = <Thing extends Rect>(things: readonly Thing[]) =>
    things.flatMap((thing) => {
      const whole = wholeOf(thing)
      return stepping.has(whole) ? [movedRect(thing, stepOf(whole))] : []
    })
  return {
    cards: aside(placed).map(({ card, x, y }) => cardAt(card, { x, y })),
    domainGroups: [...aside(beside), ...(right || down ? around.map(widened) : [])],
  }
}

const movedRect = <Thing extends Rect>(thing: Thing, by: Point): Thing => ({
  ...thing,
  x: thing.x + by.x,
  y: thing.y + by.y,
})
const endOf = ({ x, width }: Rect) => x + width
const bottomOf = ({ y, height }: Rect) => y + height
const area = ({ width, height }: Rect) => width * height

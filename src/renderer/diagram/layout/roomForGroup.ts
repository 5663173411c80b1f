import {
  type Rect,
  rectCenter,
  rectContains,
  rectHolds,
  rectsIntersect,
} from '#renderer/geometry/rectangles.ts'
import type { PlacedBox } from '#renderer/model/kinds/diagram.ts'

import { cardAt, cardRect, type LaidOut } from './tidyCards.ts'

/**
 * What gives way where a group grows over something else: all that stands right of it or below it goes as far as the group
 * grows, each group with its cards, so that nothing comes to lie on another. Groups around it grow too.
 */
export function roomForGroup({ cards, domainGroups }: LaidOut, before: Rect, now: Rect): LaidOut {
  const around = domainGroups.filter((group) => rectHolds(group, before))
  const beside = domainGroups.filter((group) => !around.includes(group))
  /** A card or a group stands or goes with the group in which it lies. */
  const wholeOf = (rect: Rect): Rect => {
    const group = beside.find((each) => area(each) > area(rect) && rectContains(each, rectCenter(rect)))
    return group ? wholeOf(group) : rect
  }

  const isRight = ({ x }: Rect) => x >= endOf(before)
  const isBelow = ({ y }: Rect) => y >= bottomOf(before)
  const growsOut = (edgeOf: (rect: Rect) => number) => around.some((group) => edgeOf(now) > edgeOf(group))
  const grownOver = [...beside, ...cards.map(cardRect)]
    .map(wholeOf)
    .filter((whole) => rectsIntersect(whole, now) && !rectsIntersect(whole, before))
  const givesDown = growsOut(bottomOf) || grownOver.some((whole) => !isRight(whole))
  const down = givesDown ? now.height - before.height : 0
  const givesAside = growsOut(endOf) || grownOver.some((whole) => !isBelow(whole) || down === 0)
  const right = givesAside ? now.width - before.width : 0

  const aside = <Thing extends Rect>(things: readonly Thing[]) =>
    things.flatMap((thing) => {
      const whole = wholeOf(thing)
      const x = thing.x + (isRight(whole) ? right : 0)
      const y = thing.y + (isBelow(whole) ? down : 0)
      return x === thing.x && y === thing.y ? [] : [{ ...thing, x, y }]
    })
  const widened = ({ width, height, ...group }: PlacedBox) => ({
    ...group,
    width: width + right,
    height: height + down,
  })
  return {
    cards: aside(cards.map((card) => ({ card, ...cardRect(card) }))).map(({ card, x, y }) =>
      cardAt(card, { x, y }),
    ),
    domainGroups: [...aside(beside), ...(right || down ? around.map(widened) : [])],
  }
}

const endOf = ({ x, width }: Rect) => x + width
const bottomOf = ({ y, height }: Rect) => y + height
const area = ({ width, height }: Rect) => width * height

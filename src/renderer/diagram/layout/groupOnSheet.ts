import { onLargestCanvas, RESIZABLE_ZONES } from '#renderer/geometry/boardLimits.ts'
import {
  type Rect,
  rectCenter,
  rectContains,
  rectHolds,
  rectsIntersect,
  type Size,
  unionRects,
} from '#renderer/geometry/rectangles.ts'
import { zoneRect } from '#renderer/geometry/zones.ts'
import { reachPast } from '#renderer/model/boards/landscapeSheet.ts'
import type { TidyOptions } from '#renderer/model/boards/tidyOptions.ts'
import type { PlacedBox, StoredGeometry } from '#renderer/model/kinds/diagram.ts'
import type { Relation } from '#renderer/model/kinds/relation.ts'

import { type LaidOutGroup, layoutGroupInPlace } from './layoutGroupInPlace.ts'
import { roomForGroup } from './roomForGroup.ts'
import { cardRect, isInLandscape, type LaidOut, type TidyCard } from './tidyCards.ts'

interface GroupOnBoard {
  readonly group: PlacedBox
  readonly members: readonly TidyCard[]
  /** All other cards of the board. */
  readonly beside: readonly TidyCard[]
  readonly lines: readonly Relation[]
  readonly geometry: StoredGeometry
  readonly options: TidyOptions
}

/** The cards of a group in their places, with whatever else has moved or grown for them. */
interface GroupOnSheet extends LaidOut {
  /** The room that all of them take. */
  readonly held: Rect
  /** Whether anything but the group itself has moved or grown. */
  readonly gaveWay: boolean
}

/**
 * Lays out the cards of a group where it stands. What is in its way steps aside, as far as the largest landscape has room
 * for that; it fails where there is none. Nothing for a group without cards.
 */
export async function groupOnSheet(board: GroupOnBoard): Promise<GroupOnSheet | undefined> {
  const { group, members, beside, lines, geometry, options } = board
  const { groups: boxes = [] } = geometry
  const otherGroups = boxes.filter((box) => box !== group)
  const others = [
    ...otherGroups,
    ...beside.map(cardRect),
    ...RESIZABLE_ZONES.map((zone) => zoneRect(zone, geometry)),
  ]
  const room = roomForCards(members, group, otherGroups)
  const inRoom = await layoutGroupInPlace(lines, members, room, options, others)
  if (!inRoom) return undefined

  const isWhole = room === group
  const standing = { cards: beside.filter(isInLandscape), domainGroups: isWhole ? otherGroups : boxes }
  const largest = onLargestCanvas(geometry)
  const withOthers = ({ cards, rect }: LaidOutGroup) => {
    const aside = roomForGroup(standing, room, rect)
    const domainGroups = [...(isWhole ? [{ ...rect, id: group.id }] : []), ...aside.domainGroups]
    const held = unionRects([rect, ...domainGroups, ...aside.cards.map(cardRect)])!
    const gaveWay = aside.cards.length > 0 || aside.domainGroups.length > 0
    return { cards: [...cards, ...aside.cards], domainGroups, held, gaveWay }
  }
  const grown = async (most: Size): Promise<GroupOnSheet> => {
    const laid = await layoutGroupInPlace(lines, members, { ...room, most }, options, [])
    if (!laid) throw new Error('the largest landscape has no room for the group')
    const grows = withOthers(laid)
    const { right, below } = reachPast(largest, grows.held)
    if (right <= 0 && below <= 0) return grows
    // Another shape may have room where this one, or what steps aside for it, comes to lie beyond the sheet.
    return grown({
      width: right > 0 ? laid.rect.width - right : most.width,
      height: below > 0 ? laid.rect.height - below : most.height,
    })
  }

  const growsOver = others.some((other) => rectsIntersect(other, inRoom.rect) && !rectsIntersect(other, room))
  const inPlace = withOthers(inRoom)
  // Where the group grows over nothing, the one around it may still, and take what stands beside it off the sheet.
  const { right, below } = reachPast(largest, inPlace.held)
  if (!growsOver && (!inPlace.gaveWay || (right <= 0 && below <= 0))) return inPlace
  // Once something has to give way, the cards need not come closer together than was asked.
  return grown({ width: Infinity, height: Infinity })
}

/** All of the group, or the side of it beside the groups inside it on which most of its own cards stand. */
function roomForCards(
  cards: readonly TidyCard[],
  group: PlacedBox,
  otherGroups: readonly PlacedBox[],
): PlacedBox {
  const inside = unionRects(otherGroups.filter((other) => rectHolds(group, other)))
  if (!inside) return group
  const [right, bottom] = [inside.x + inside.width, inside.y + inside.height]
  const sides = [
    { ...group, x: right, width: group.x + group.width - right },
    { ...group, y: bottom, height: group.y + group.height - bottom },
    { ...group, width: inside.x - group.x },
    { ...group, height: inside.y - group.y },
  ]
  const held = (side: Rect) => cards.filter((card) => rectContains(side, rectCenter(cardRect(card)))).length
  return sides.toSorted((a, b) => held(b) - held(a) || b.width * b.height - a.width * a.height)[0]!
}

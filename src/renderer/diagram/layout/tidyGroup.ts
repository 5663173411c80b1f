import { onLargestCanvas, RESIZABLE_ZONES } from '#renderer/geometry/boardLimits.ts'
import { domainGroupForPoint, domainGroupRectMap } from '#renderer/geometry/domainGroups.ts'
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
import { reachPast, sheetAround } from '#renderer/model/boards/landscapeSheet.ts'
import { figuresIn } from '#renderer/model/boards/seedPlacement.ts'
import { DEFAULT_TIDY_OPTIONS, type TidyOptions } from '#renderer/model/boards/tidyOptions.ts'
import type { PlacedBox, StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import { type Placement, placedNodes } from '#renderer/model/kinds/placements.ts'
import type { Relation } from '#renderer/model/kinds/relation.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'

import { hoistedLines, preservedRouteIds, routeOrDegrade } from '../routing/boardRouting.ts'
import type { TidyResult } from '../routing/tidyResult.ts'
import { carriedRoutes } from './carriedRoutes.ts'
import { type LaidOutGroup, layoutGroupInPlace } from './layoutGroupInPlace.ts'
import { roomForGroup } from './roomForGroup.ts'
import { boardWith } from './tidiedBoard.ts'
import { cardRect, type TidyCard, tidyCards } from './tidyCards.ts'

/**
 * Lays out the cards that lie in one group, whatever group they were in, and leaves the rest of the board alone, also the
 * groups inside it. Only where there is no room for them the groups and cards beside them step aside, and the landscape
 * grows. It fails where the largest landscape has no room for that.
 */
export async function tidyGroup(
  model: StoredModel,
  diagram: StoredDiagram,
  groupId: string,
  options: TidyOptions = DEFAULT_TIDY_OPTIONS,
): Promise<TidyResult> {
  const boxes = diagram.geometry?.groups ?? []
  const group = boxes.find(({ id }) => id === groupId)
  const rects = domainGroupRectMap(boxes)
  const cards = tidyCards(model, diagram)
  const members = cards.filter(
    (card) =>
      isInLandscape(card.placement) && domainGroupForPoint(rectCenter(cardRect(card)), rects) === groupId,
  )
  const ids = new Set(members.map(({ placement: { id } }) => id))
  const beside = cards.filter(({ placement: { id } }) => !ids.has(id))
  const otherGroups = boxes.filter((box) => box !== group)
  const others = [
    ...otherGroups,
    ...beside.map(cardRect),
    ...RESIZABLE_ZONES.map((zone) => zoneRect(zone, diagram.geometry ?? {})),
  ]
  const lines = hoistedLines(model, diagram)
  const room = group && roomForCards(members, group, otherGroups)
  const inRoom = room && (await layoutGroupInPlace(lines, members, room, options, others))
  if (!inRoom) return { placements: [], partial: true }

  const growsOver = others.some((other) => rectsIntersect(other, inRoom.rect) && !rectsIntersect(other, room))
  const isWhole = room === group
  const largest = onLargestCanvas(diagram.geometry ?? {})
  const withOthers = (laid: LaidOutGroup) => {
    const box = { ...laid.rect, id: groupId }
    const aside = roomForGroup(
      {
        cards: beside.filter(({ placement }) => isInLandscape(placement)),
        domainGroups: isWhole ? otherGroups : boxes,
      },
      room,
      box,
    )
    const domainGroups = [...(isWhole ? [box] : []), ...aside.domainGroups]
    const held = unionRects([box, ...domainGroups, ...aside.cards.map(cardRect)])!
    const gaveWay = aside.cards.length > 0 || aside.domainGroups.length > 0
    const { right, below } = reachPast(largest, held)
    return { laid, aside, domainGroups, held, gaveWay, right, below, isOnSheet: right <= 0 && below <= 0 }
  }
  const grown = async (most: Size): Promise<ReturnType<typeof withOthers>> => {
    const laid = await layoutGroupInPlace(lines, members, { ...room, most }, options, [])
    if (!laid) throw new Error('the largest landscape has no room for the group')
    const grows = withOthers(laid)
    const { right, below, isOnSheet } = grows
    if (isOnSheet) return grows
    // Another shape may have room where this one, or what steps aside for it, comes to lie beyond the sheet.
    return grown({
      width: right > 0 ? laid.rect.width - right : most.width,
      height: below > 0 ? laid.rect.height - below : most.height,
    })
  }
  const inPlace = withOthers(inRoom)
  // Where the group grows over nothing, the one around it may still, and take what stands beside it off the sheet.
  const isInPlace = !growsOver && (inPlace.isOnSheet || !inPlace.gaveWay)
  // Once something has to give way, the cards need not come closer together than was asked.
  const { laid, aside, domainGroups, held, gaveWay } = isInPlace
    ? inPlace
    : await grown({ width: Infinity, height: Infinity })
  const sheet = sheetAround(diagram, held, figuresIn(model))
  const placements = [
    ...[...laid.cards, ...aside.cards].map(({ placement }) => placement),
    ...(sheet?.moved ?? []),
  ]
  const moved = new Map(placements.map((placement) => [placement.id, placement]))
  const boxOf = new Map(domainGroups.map((each) => [each.id, each]))
  const tidied = boardWith(diagram, {
    placements: placedNodes(diagram).map((placement) => moved.get(placement.id) ?? placement),
    domainGroups: boxes.map((each) => boxOf.get(each.id) ?? each),
    ...sheet?.patch,
  })
  const preserved = new Set([
    ...preservedRouteIds(diagram, options.pinAnchorPoints),
    ...linesAside(lines, beside, moved),
  ])
  const carried = carriedRoutes(model, diagram, tidied, preserved)
  const routed = await routeOrDegrade({
    model,
    diagram: carried.diagram,
    whenDeclined: 'clear',
    // What steps aside may come to stand in the way of any line.
    ...(!gaveWay && { routeOnlyAt: new Set(moved.keys()) }),
    preserveRoutesFor: carried.kept,
  })
  return { placements, domainGroups, ...sheet?.patch, ...routed, partial: true }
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

/** The lines between cards that stay, or that step aside together. */
function linesAside(
  lines: readonly Relation[],
  cards: readonly TidyCard[],
  moved: ReadonlyMap<string, Placement>,
): readonly string[] {
  const steps = new Map(
    cards.map(({ placement: { id, x, y } }) => {
      const now = moved.get(id) ?? { x, y }
      return [id, `${Math.round(now.x - x)} ${Math.round(now.y - y)}`]
    }),
  )
  return lines
    .filter(({ sourceId, targetId }) => steps.has(sourceId) && steps.get(sourceId) === steps.get(targetId))
    .map(({ id }) => id)
}

const isInLandscape = ({ zone = 'landscape' }: Placement) => zone === 'landscape'

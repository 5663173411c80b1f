/*
 * Measures a board and reports overlaps, crossed cards, misplaced cards and unconnected ones as
 * numbers and ids. Cards are gathered once and sorted by their left edge, an order that the
 * overlap and crossing searches both rely on to stop early. Lines are followed along their stored
 * route, or straight between cards where there is none. Findings pass through cut, so each such
 * list carries its full count and at most the limit of entries. Zones, bands and density are
 * worked out for 'layer7' boards.
 */
import { canvasRect, type Zone } from '#renderer/geometry/boardLimits.ts'
import { domainGroupForPoint, domainGroupRectMap } from '#renderer/geometry/domainGroups.ts'
import { drawnPolyline } from '#renderer/geometry/drawnPolyline.ts'
import { routeSides } from '#renderer/geometry/lineRoutes.ts'
import {
  isStrictlyInside,
  type Point,
  type Rect,
  rectCenter,
  rectContains,
  rectHolds,
  type Size,
  unionRects,
} from '#renderer/geometry/rectangles.ts'
import { segmentRectClip } from '#renderer/geometry/segments.ts'
import { zoneForPoint, zoneRect } from '#renderer/geometry/zones.ts'
import { isSubject } from '#renderer/model/boards/applicationBoundary.ts'
import type { Relation } from '#renderer/model/kinds/relation.ts'
import {
  boxList,
  type Diagram,
  fromDiagram,
  groupList,
  routesOf,
} from '#renderer/model/kinds/workingBoard.ts'
import type { Model } from '#renderer/model/kinds/workingModel.ts'

import { type Card, everyCard } from '../boards/cardsOn.ts'
import { cut } from './foundList.ts'

const MOST_FOUND = 40
/**
 * Bands and density are reported in this order.
 */
const BANDS: readonly Zone[] = ['actors', 'inputChannels', 'externalSystems', 'landscape', 'management']

/** How a board is laid out, in numbers, so that nobody has to look at it to judge it. */
export function inspectBoard(model: Model, board: Diagram, limit: number = MOST_FOUND): object {
  const cards = everyCard(board, model)
  const byId = new Map(cards.map((card) => [card.id, card]))
  // A relation counts as a line only when both its ends are cards on this board.
  const lines = [...model.relations.values()].filter(
    ({ sourceId, targetId }) => byId.has(sourceId) && byId.has(targetId),
  )
  // The application around its containers is no card that could be in their way.
  const inTheWay = cards
    .filter(({ id }) => !isSubject(fromDiagram(board), id))
    .toSorted((one, other) => one.x - other.x)
  // Cards that are missing here have no line on this board and are reported as orphans, even if
  // the model relates them to something elsewhere.
  const ends = new Set(lines.flatMap(({ sourceId, targetId }) => [sourceId, targetId]))
  // A route without waypoints does not count as stored, in step with pathOf, which draws such a
  // line straight.
  const stored = lines.filter(({ id }) => routesOf(board).get(id)?.waypoints.length).length
  const { id, name, kind } = board
  return {
    diagramId: id,
    name,
    kind,
    bounds: unionRects(cards),
    drawn: { elements: cards.length, connections: lines.length },
    overlaps: cut(overlapsOf(inTheWay), limit),
    crossings: cut(
      lines.flatMap((line) => crossedBy(line, pathOf(line, board, byId), inTheWay)),
      limit,
    ),
    ...landscapeFindings(board, kind === 'layer7' ? cards : [], limit),
    orphans: cut(
      cards.flatMap((card) => (ends.has(card.id) ? [] : [card.id])),
      limit,
    ),
    routes: { stored, floating: lines.length - stored },
    ...(kind === 'layer7' && bandsOf(board, cards)),
  }
}

interface Overlap extends Size {
  readonly a: string
  readonly b: string
}

/** Each is compared only with those that begin before it ends. */
function overlapsOf(fromLeft: readonly (Rect & { readonly id: string })[]): readonly Overlap[] {
  // The list has to be sorted by x. Each pair is then met once, with the one further left, or
  // first in the list, as a.
  return fromLeft.flatMap((one, at) => {
    const over: Overlap[] = []
    for (let next = at + 1; next < fromLeft.length; next += 1) {
      const other = fromLeft[next]!
      // All later ones begin at least as far right, so none of them can reach back into this one.
      if (other.x >= one.x + one.width) break
      // The left edge of the overlap is other.x, thanks to the order. A card from 0 to 100 and one
      // from 80 to 130 share 100 - 80 = 20.
      const width = Math.min(one.x + one.width, other.x + other.width) - other.x
      const height = Math.min(one.y + one.height, other.y + other.height) - Math.max(one.y, other.y)
      // Things that only touch share a width or height of 0 and are no overlap.
      if (width > 0 && height > 0) {
        over.push({ a: one.id, b: other.id, width: inHundredths(width), height: inHundredths(height) })
      }
    }
    return over
  })
}

/** A line as it is drawn, or straight from card to card where nothing else is stored. */
function pathOf(
  { id, sourceId, targetId }: Relation,
  board: Diagram,
  cards: ReadonlyMap<string, Card>,
): Point[] {
  const [source, target] = [cards.get(sourceId)!, cards.get(targetId)!]
  const route = routesOf(board).get(id)
  if (route?.waypoints.length) return drawnPolyline(route.waypoints, source, target, routeSides(route))

  // From edge to edge, since a line of the whole application runs through none of its containers.
  const [from, to] = [rectCenter(source), rectCenter(target)]
  // The clip gives shares of the way between the centres. With a source from 0 to 100 and a target
  // from 200 to 300 on one level, the way is 50 to 250: it leaves at 0.25 and arrives at 0.75, so
  // the line runs from 100 to 200.
  const [, leaves = 0] = segmentRectClip(from, to, source) ?? []
  const [arrives = 1] = segmentRectClip(from, to, target) ?? []
  // Where the cards overlap, the arrival may come before the leaving. Taking the larger share
  // makes the line a single point instead of letting it run backwards.
  return [pointAlong(from, to, leaves), pointAlong(from, to, Math.max(leaves, arrives))]
}

const pointAlong = (from: Point, to: Point, share: number): Point => ({
  x: from.x + (to.x - from.x) * share,
  y: from.y + (to.y - from.y) * share,
})

function crossedBy(
  { id, sourceId, targetId }: Relation,
  path: readonly Point[],
  fromLeft: readonly Card[],
): readonly object[] {
  // The cards are sorted by left edge, so one that begins left of a segment may still reach into
  // it, but by no more than the widest width. For a segment from x 500 and a widest card of 220,
  // the search starts at 280.
  const widest = Math.max(0, ...fromLeft.map(({ width }) => width))
  // A card met by several segments of the same line is reported once.
  const met = new Set<string>()
  // The first point is sliced off, so the index of each end point is that of its start in the
  // whole path.
  for (const [at, to] of path.slice(1).entries()) {
    const from = path[at]!
    const right = Math.max(from.x, to.x)
    for (let next = firstFrom(fromLeft, Math.min(from.x, to.x) - widest); next < fromLeft.length; next += 1) {
      const card = fromLeft[next]!
      // From here on every card begins right of the segment.
      if (card.x > right) break
      if (card.id !== sourceId && card.id !== targetId && runsThrough(from, to, card)) met.add(card.id)
    }
  }
  return Array.from(met, (elementId) => ({ connectionId: id, elementId }))
}

/** The place of the first card that begins no further left. */
function firstFrom(fromLeft: readonly Card[], x: number): number {
  // Halves the range while keeping this rule: all cards before low begin left of x, none from high
  // on do. For left edges 0, 100, 100, 300 and x 100 it gives 1, the first of the equal ones;
  // where all lie further left it gives the length.
  let [low, high] = [0, fromLeft.length]
  while (low < high) {
    const middle = (low + high) >> 1
    if (fromLeft[middle]!.x < x) low = middle + 1
    else high = middle
  }
  return low
}

/** Touching an edge or a corner is no crossing. */
function runsThrough(from: Point, to: Point, rect: Rect): boolean {
  // A line without a clip gets a stretch of no length and fails the first test, as does one that
  // touches a corner. A line along an edge has length, but its middle is not strictly inside.
  const [start, end] = segmentRectClip(from, to, rect) ?? [0, 0]
  return end > start && isStrictlyInside(rect, pointAlong(from, to, (start + end) / 2))
}

/** The cards of a landscape that lie elsewhere than they are filed, and groups that lie across one another. */
function landscapeFindings(board: Diagram, cards: readonly Card[], limit: number): object {
  const boxes = domainGroupRectMap(boxList(board))
  // An empty name falls back to the id too, as does a group that is not there.
  const nameOf = (groupId: string) => board.groups.get(groupId)?.name || groupId
  // The cards are handed in empty for boards other than 'layer7', so only groupOverlaps can have
  // entries there.
  const outsideZone = cards.flatMap((card) => {
    const zone = zoneOf(card)
    // The centre decides, so a card that merely sticks out over the edge of its zone is no
    // finding.
    const actually = zoneForPoint(rectCenter(card), board)
    return actually === zone ? [] : [{ elementId: card.id, zone, actually }]
  })
  const outsideGroup = cards.flatMap((card) => {
    const { group } = card.placement
    const box = group === undefined ? undefined : boxes.get(group)
    // A card without a group cannot lie outside one. A group without a box does count as a
    // finding, since the card cannot be inside it.
    if (group === undefined || (box && rectContains(box, rectCenter(card)))) return []
    const actually = domainGroupForPoint(rectCenter(card), boxes)
    return [
      {
        elementId: card.id,
        domainGroup: nameOf(group),
        ...(actually !== undefined && { actually: nameOf(actually) }),
      },
    ]
  })
  // Sorted here because overlapsOf needs the order from the left.
  const groupOverlaps = overlapsOf(boxList(board).toSorted((one, other) => one.x - other.x)).flatMap(
    ({ a, b, ...size }) => {
      const [one, other] = [boxes.get(a)!, boxes.get(b)!]
      // A group wholly within another is taken as nesting and left out; only groups that cross
      // partly are reported.
      const isNested = rectHolds(one, other) || rectHolds(other, one)
      return isNested ? [] : [{ a: nameOf(a), b: nameOf(b), ...size }]
    },
  )
  // Here the whole card has to fit, not only its centre.
  const offCanvas = cards.flatMap((card) => (rectHolds(canvasRect(board), card) ? [] : [card.id]))
  return {
    outsideZone: cut(outsideZone, limit),
    outsideGroup: cut(outsideGroup, limit),
    groupOverlaps: cut(groupOverlaps, limit),
    offCanvas: cut(offCanvas, limit),
  }
}

/**
 * Cards without a zone count as landscape, both in the findings and in the density.
 */
const zoneOf = ({ placement }: Card): Zone => placement.zone ?? 'landscape'

function bandsOf(board: Diagram, cards: readonly Card[]): object {
  const area = ({ width, height }: Rect) => width * height
  // Areas are simply added, so cards lying over one another count in full and a crowded band can
  // be filled beyond 1.
  const filled = (zone: Zone) =>
    cards.filter((card) => zoneOf(card) === zone).reduce((sum, card) => sum + area(card), 0)
  return {
    canvas: canvasRect(board),
    bands: BANDS.map((zone) => ({ zone, rect: zoneRect(zone, board) })),
    groups: groupList(board).map(({ id, name }) => ({
      name: name || id,
      rect: domainGroupRectMap(boxList(board)).get(id),
      members: cards.flatMap((card) => (card.placement.group === id ? [card.id] : [])),
    })),
    density: BANDS.map((zone) => {
      // A band of 1000 by 400 holding ten cards of 200 by 100 has a fill of 200000 / 400000 = 0.5.
      // A band without room gets 0, which avoids dividing by zero.
      const room = area(zoneRect(zone, board))
      return {
        zone,
        elements: cards.filter((card) => zoneOf(card) === zone).length,
        fill: room > 0 ? inHundredths(filled(zone) / room) : 0,
      }
    }),
  }
}

/**
 * Rounds to two decimals, so 0.666 becomes 0.67.
 */
const inHundredths = (value: number) => Math.round(value * 100) / 100

/*
 * Feeds small boards built in code to the whole-board tidy and the one-group tidy, and checks the
 * geometry that comes out. Helpers turn lists of ids into a model and a diagram; the result is
 * laid over the diagram again, so that cards can be measured where they come to stand. The
 * expectations are mostly relations between rectangles, such as one holding another or none
 * overlapping, with exact numbers where a place must be kept. Many tests feed a result back in and
 * expect the same places again, so a layout has to be stable as well as free of overlaps. Two
 * tests go through the edit commands instead, and so cover what the opened board makes of a
 * result.
 */
import { expect, test } from 'vitest'

import type { Zone } from '#renderer/geometry/boardLimits.ts'
import { domainGroupRectMap } from '#renderer/geometry/domainGroups.ts'
import { drawnPolyline } from '#renderer/geometry/drawnPolyline.ts'
import { type Rect, rectHolds, rectsIntersect, unionRects } from '#renderer/geometry/rectangles.ts'
import { zoneRect } from '#renderer/geometry/zones.ts'
import {
  BOARD_TIDY_DEFAULTS,
  DEFAULT_TIDY_OPTIONS,
  type TidyOptions,
} from '#renderer/model/boards/tidyOptions.ts'
import { diagramWithRoutes } from '#renderer/model/kinds/boardRoutes.ts'
import type { Member, StoredDiagram, StoredGeometry } from '#renderer/model/kinds/diagram.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'
import { after, openBoard } from '#test/drivers/openBoard.ts'

import { tidyCommands } from '../edits/layoutResult.ts'
import type { TidyResult } from '../routing/tidyResult.ts'
import { pathHitsObstacles } from '../routing/ways.ts'
import { boardWith } from './tidiedBoard.ts'
import { cardRect, tidyCards } from './tidyCards.ts'
import { tidyGroup } from './tidyGroup.ts'
import { tidyLayer7 } from './tidyLayer7.ts'

/**
 * Leaves out the card that a test adds in its second run. The first result has no such card and
 * passes through whole, so the two lists can be compared directly.
 */
const stayingCards = ({ placements }: TidyResult) => placements.filter(({ id }) => id !== 'added')

const modelOf = (ids: readonly string[], lines: readonly string[]) =>
  ({
    elements: ids.map((id) => ({ id, kind: 'application', name: id })),
    relations: lines.map((ends, i) => {
      // The ends are parted at the space, so an id that is used in a line must not hold one
      // itself. Ids such as 'bank 3' work because that test draws no lines.
      const [sourceId, targetId] = ends.split(' ')
      // Lines with an odd index get a label, so labelled and bare lines are mixed in a test with
      // more than one. For an even index the spread gets 0, which adds nothing.
      return { id: `line ${i}`, type: 'flow', sourceId, targetId, ...(i % 2 && { label: 'new orders' }) }
    }),
    diagrams: [],
  }) as unknown as StoredModel

const boardOf = (members: readonly Member[], geometry: Partial<StoredGeometry> = {}): StoredDiagram => ({
  id: 'board',
  kind: 'layer7',
  name: 'Board',
  members,
  geometry: { nodes: [], ...geometry },
})

/**
 * Measures the cards after the result is applied to the board, not from the placements alone. A
 * result for one group names few cards, and a test can still ask for the rectangle of a card that
 * it does not mention.
 */
const rectsOn = (model: StoredModel, diagram: StoredDiagram, result: TidyResult) => {
  const cards = tidyCards(model, boardWith(diagram, result))
  return new Map(cards.map((card) => [card.placement.id, cardRect(card)]))
}
/**
 * Compares each rectangle with those before it, so a pair is tested once and none against itself.
 * Where the first and third of three overlap, the third comes back. An empty list therefore means
 * that no two overlap, and a failing test shows the culprits.
 */
const overlapping = (rects: readonly Rect[]) =>
  rects.filter((rect, i) => rects.slice(0, i).some((other) => rectsIntersect(rect, other)))

/** 144 cards in twelve groups, in none and in all bands, with 320 lines. */
function crowdedBoard() {
  // The last 24 cards, 120 to 143, take turns through these bands, which makes six in each. Of the
  // others, cards 0 to 107 fill twelve groups with nine each, and 108 to 119 stand in no group.
  const zones: readonly Zone[] = ['actors', 'management', 'inputChannels', 'externalSystems']
  const members = Array.from({ length: 144 }, (_, i): Member => {
    if (i >= 120) return { id: `c${i}`, zone: zones[i % 4]! }
    return { id: `c${i}`, ...(i < 108 && { group: `group ${i % 12}` }) }
  })
  const lines = Array.from({ length: 320 }, (_, i) => {
    // 37 and 144 have no common factor, so any 144 lines in a row start from 144 different cards.
    // With 320 lines each card is the source of two or three.
    const from = (i * 37) % 144
    const staysInGroup = i % 5 > 0 && from < 108
    const to = staysInGroup ? (from + 12 * (1 + (i % 7))) % 108 : (from + 1 + ((i * 53) % 142)) % 144
    return `c${from} c${to}`
  })
  const ids = members.map(({ id }) => id)
  return { model: modelOf(ids, lines), diagram: boardOf(members) }
}

test('a crowded board is tidied whole: no card over another, no line through one, and always the same', async () => {
  const { model, diagram } = crowdedBoard()
  const tidied = await tidyLayer7(model, diagram, BOARD_TIDY_DEFAULTS)
  const rects = rectsOn(model, diagram, tidied)
  expect([...rects.keys()].toSorted()).toEqual(diagram.members.map(({ id }) => id).toSorted())
  expect(overlapping([...rects.values()])).toEqual([])
  expect(overlapping(tidied.domainGroups!)).toEqual([])

  const groups = domainGroupRectMap(tidied.domainGroups)
  // A card in a group has to lie in the box of that group, any other card in its zone as the new
  // canvas makes it. A placement without a zone counts as standing in the landscape.
  const astray = tidied.placements.filter(({ id, zone = 'landscape', group }) => {
    const around = groups.get(group ?? '') ?? zoneRect(zone, boardWith(diagram, tidied).geometry!)
    return !rectHolds(around, rects.get(id)!)
  })
  expect(astray).toEqual([])

  const routes = new Map(tidied.edgeRoutes!.map((route) => [route.relationId, route]))
  const throughCards = model.relations.filter(({ id, sourceId, targetId }) => {
    // A route stores its bends alone, so the drawn line has to be built with the rectangles at
    // both ends before it can be tested against the cards. The two end cards are among the
    // obstacles as well.
    const drawn = drawnPolyline(routes.get(id)!.waypoints, rects.get(sourceId)!, rects.get(targetId)!)
    return pathHitsObstacles(drawn, [...rects.values()]) > 0
  })
  expect(throughCards).toEqual([])
  expect(tidied.skipped).toEqual([])
  // A second run on the same untouched input must give an equal result, down to routes and canvas.
  // Anything random, or any state kept between runs, would break this.
  expect(await tidyLayer7(model, diagram, BOARD_TIDY_DEFAULTS)).toEqual(tidied)
})

const members: readonly Member[] = [
  { id: 'crm', group: 'sales' },
  { id: 'shop', group: 'sales' },
  { id: 'billing' },
  { id: 'bank', zone: 'externalSystems' },
]
const model = modelOf(['crm', 'shop', 'billing', 'bank'], ['crm shop', 'shop billing', 'billing bank'])
const sales = { id: 'sales', x: 400, y: 200, width: 600, height: 500 }
/**
 * Has no members and lies wholly inside the box of sales. A tidy that may move groups has to bring
 * the two apart, while pinned groups keep this overlap.
 */
const unused = { id: 'unused', x: 500, y: 300, width: 200, height: 200 }
/**
 * The tests below share this board, and some expectations are taken from its numbers. Moving crm
 * or shop changes the distance of 220 and 200 that pinned contents must keep.
 */
const diagram = boardOf(members, {
  nodes: [
    { id: 'crm', x: 440, y: 300 },
    { id: 'shop', x: 660, y: 500 },
    { id: 'billing', x: 1100, y: 300 },
    { id: 'bank', x: 1500, y: 800 },
  ],
  groups: [sales, unused],
})
const tidy = (options: Partial<TidyOptions>) =>
  tidyLayer7(model, diagram, { ...DEFAULT_TIDY_OPTIONS, ...options })

test.each(['hybrid', 'auto', 'vertical'] as const)(
  'a %s tidy lets cards follow their lines, and takes empty groups along',
  async (direction) => {
    const tidied = await tidy({ direction })
    const rects = rectsOn(model, diagram, tidied)
    const axis = direction === 'vertical' ? 'y' : 'x'
    expect(rects.get('billing')![axis]).toBeGreaterThan(rects.get('shop')![axis])
    expect(overlapping([...tidied.domainGroups!, rects.get('billing')!])).toEqual([])
    expect(tidied.domainGroups!.map(({ id }) => id)).toEqual(['sales', 'unused'])
    // The top of bank has to lie 17 below that of billing, since 65 − 48 = 17. Equal tops would
    // fail.
    expect(rects.get('bank')!.y + 48).toBe(rects.get('billing')!.y + 65)
  },
)

test('pinned contents move with their group, and pinned groups keep their corner', async () => {
  // The way from crm to shop does not depend on where their group stands, so it tells whether the
  // contents were laid out anew. At the start it is 660 − 440 = 220 across and 500 − 300 = 200
  // down.
  const apart = ({ placements }: TidyResult) => {
    const [crm, shop] = ['crm', 'shop'].map((id) => placements.find((placement) => placement.id === id)!)
    return { x: shop!.x - crm!.x, y: shop!.y - crm!.y }
  }
  const asLeaves = await tidy({ pinGroupContents: true })
  expect(apart(asLeaves)).toEqual({ x: 220, y: 200 })
  expect(asLeaves.domainGroups![0]).toMatchObject({ width: 600, height: 500 })
  expect(overlapping(asLeaves.domainGroups!)).toEqual([])

  const inPlace = await tidy({ pinGroups: true })
  // Sales is matched by its corner alone, as its size may change when its cards are laid out anew.
  // The empty group has to keep its size too.
  expect(inPlace.domainGroups).toMatchObject([{ id: 'sales', x: 400, y: 200 }, unused])
  expect(inPlace.placements.find(({ id }) => id === 'billing')).toMatchObject({ x: 1100, y: 300 })
  expect(apart(inPlace)).not.toEqual({ x: 220, y: 200 })

  const pinned = await tidy({ pinGroups: true, pinGroupContents: true })
  // The first entry is left out, and the three after it must equal the cards crm, shop and billing
  // as they stood before the tidy.
  expect(pinned.placements.slice(1)).toEqual(
    tidyCards(model, diagram)
      .slice(0, 3)
      .map(({ placement }) => placement),
  )
  expect(pinned.domainGroups).toEqual([sales, unused])
  // The canvas is measured from what stands still: 1300 is the right edge of billing, 1100 + 200,
  // and 700 the bottom of sales, 200 + 500. The other summands are the room for the band and the
  // inset beyond it.
  expect(pinned.canvas).toEqual({ width: 1300 + 250 + 130, height: 700 + 160 + 32 })
})

test('lines drawn by hand stay so, unless a tidy may lead them', async () => {
  const byHand = { relationId: 'line 0', waypoints: [{ x: 1, y: 2 }], source: 'manual' } as const
  const drawn = diagramWithRoutes(diagram, [byHand])
  const routeAfter = async (pinAnchorPoints: boolean) => {
    const options = { ...DEFAULT_TIDY_OPTIONS, pinAnchorPoints }
    return (await tidyLayer7(model, drawn, options)).edgeRoutes?.[0]
  }
  expect(await routeAfter(true)).toMatchObject({ source: 'manual' })
  expect(await routeAfter(false)).toMatchObject({ source: 'auto' })
})

const flow = Array.from({ length: 30 }, (_, i) => `c${i}`)
/**
 * The index counts from the second card on, so it points at the card before: the lines are c0 to
 * c1, c1 to c2, up to c28 to c29. Tests with fewer cards use this model too, and then some lines
 * have ends that are not on the board.
 */
const chain = modelOf(
  flow,
  flow.slice(1).map((id, i) => `${flow[i]} ${id}`),
)
const begun = boardOf(flow.map((id) => ({ id })))

test.each([
  { count: 24, width: 1408, height: 708 },
  { count: 25, groups: 5, width: 1408, height: 708 },
  { count: 30, width: 1888, height: 888 },
])(
  '$count cards stand so close that $width × $height show them at 60 %',
  async ({ count, groups, ...window }) => {
    // With five groups, neighbours in the chain fall into different groups, c0 into group 0 and c1
    // into group 1, so the lines run between groups and not within them.
    const memberOf = (id: string, i: number) => ({ id, ...(groups && { group: `group ${i % groups}` }) })
    const cards = boardOf(flow.slice(0, count).map(memberOf))
    const { canvas } = await tidyLayer7(chain, cards, BOARD_TIDY_DEFAULTS)
    // The larger ratio counts, so width and height must both fit. For a window of 1408 × 708 the
    // canvas may be at most about 2346 wide and 1180 high.
    expect(Math.max(canvas!.width / window.width, canvas!.height / window.height)).toBeLessThanOrEqual(
      1 / 0.6,
    )
  },
)

test('a long flow is folded to the shape of a screen, and a second tidy moves nothing', async () => {
  const { canvas, placements, edgeRoutes } = await tidyLayer7(chain, begun)
  expect(canvas!.width / canvas!.height).toBeLessThan(3)
  expect(edgeRoutes!.filter(({ waypoints }) => waypoints.length > 1)).toEqual([])

  // The second run starts from the places and the canvas of the first, while the first had neither
  // and was free to choose.
  const again = await tidyLayer7(chain, boardWith(begun, { placements, canvas: canvas! }))
  expect(again.placements).toEqual(placements)
})

test.each([
  {
    what: 'no other card where its group has a place free',
    sizes: [5, 6, 6, 6],
    stays: stayingCards,
  },
  { what: 'no other card where none is in a group', sizes: [12], isLoose: true, stays: stayingCards },
  { what: 'no other card where its full group can grow below', sizes: [5, 5, 5, 5], stays: stayingCards },
  {
    what: 'no group to another shelf where its own gets a column more',
    sizes: [6, 6, 2, 2, 2],
    // Compares the heights at which the groups stand. A group may shift sideways on its shelf when
    // another gets wider, but must not change to a different one.
    stays: ({ domainGroups }: TidyResult) => domainGroups!.map(({ y }) => y),
  },
])('a card more moves $what', async ({ sizes, isLoose = false, stays }) => {
  const memberOf = (id: string, group: number): Member => ({
    id,
    ...(!isLoose && { group: `group ${group}` }),
  })
  const members = sizes.flatMap((count, group) =>
    Array.from({ length: count }, (_, i) => memberOf(`${group}-${i}`, group)),
  )
  const ids = members.map(({ id }) => id)
  // Every fifth card starts no line, which cuts the cards into chains of five across the group
  // borders. A last card that does not end a chain is joined to the very first.
  const lines = ids.flatMap((id, i) => (i % 5 === 4 ? [] : [`${id} ${ids[i + 1] ?? ids[0]}`]))
  const begun = boardOf(members)
  const tidied = await tidyLayer7(modelOf(ids, lines), begun)
  const stands = boardWith(begun, tidied)

  const more = modelOf([...ids, 'added'], [...lines, '0-0 added'])
  const beside = tidied.domainGroups!.find(({ id }) => id === 'group 0') ?? tidied.placements[0]!
  // The new card starts 100 to the left of its group, or of the first card where there are no
  // groups, level with the top. The others start where the first tidy put them, so a difference
  // comes from the added card and its line.
  const nodes = [...stands.geometry!.nodes!, { id: 'added', x: beside.x - 100, y: beside.y }]
  const again = await tidyLayer7(more, {
    ...stands,
    members: [...stands.members, memberOf('added', 0)],
    geometry: { ...stands.geometry!, nodes },
  })
  expect(stays(again)).toEqual(stays(tidied))
})

test('a person stands where their line runs straight beside the name of a group', async () => {
  const group = { id: 'sales', name: 'Sales area' }
  const board = {
    ...boardOf([
      { id: 'shop', group: 'sales' },
      { id: 'buyer', zone: 'actors' },
    ]),
    groups: [group],
  }
  const { placements, domainGroups, edgeRoutes } = await tidyLayer7(
    modelOf(['shop', 'buyer'], ['buyer shop']),
    board,
  )
  const nameEnd = domainGroups![0]!.x + 8 + group.name.length * 12
  const [buyer] = placements.filter(({ id }) => id === 'buyer')
  const [shop] = placements.filter(({ id }) => id === 'shop')
  const middle = buyer!.x + 100
  // The line may run between the end of the name and the right edge of the card, and the middle of
  // that stretch is expected. The name has 10 letters, so it ends 8 + 120 = 128 from the edge of
  // the group; with the card 20 from that edge, the line would run at (128 + 220) / 2 = 174.
  expect(middle).toBe((nameEnd + shop!.x + 200) / 2)
  expect(edgeRoutes![0]!.waypoints.map(({ x }) => x)).toEqual([middle])
})

test('a long band gets the canvas that it needs', async () => {
  const ids = Array.from({ length: 20 }, (_, i) => `bank ${i}`)
  const banks = boardOf(ids.map((id) => ({ id, zone: 'externalSystems' })))
  const tidied = await tidyLayer7(modelOf(ids, []), banks)
  const rects = [...rectsOn(modelOf(ids, []), banks, tidied).values()]
  const column = zoneRect('externalSystems', boardWith(banks, tidied).geometry!)
  expect(rects.filter((rect) => !rectHolds(column, rect))).toEqual([])
  expect(overlapping(rects)).toEqual([])
})

test('one group is tidied with the cards that lie in it, and the rest stays', async () => {
  const inside = { ...diagram, geometry: { ...diagram.geometry!, groups: [sales] } }
  const tidied = await tidyGroup(model, inside, 'sales')
  expect(tidied.placements.map(({ id, group }) => [id, group])).toEqual([
    ['crm', 'sales'],
    ['shop', 'sales'],
  ])
  expect(tidied).toMatchObject({ partial: true, domainGroups: [{ id: 'sales', x: 400, y: 200 }] })
  // The line from billing to bank is missing here because neither of its cards moves. The one from
  // shop to billing is routed anew, as one end is enough.
  expect(tidied.edgeRoutes!.map(({ relationId }) => relationId)).toEqual(['line 0', 'line 1'])
  const { placements, domainGroups } = tidied
  const again = await tidyGroup(
    model,
    boardWith(inside, { placements, domainGroups: domainGroups! }),
    'sales',
  )
  expect(again).toMatchObject({ placements, domainGroups })
  // An id without a box ends the tidy before anything is laid out, with an empty partial result
  // and no error.
  expect(await tidyGroup(model, inside, 'gone')).toEqual({ placements: [], partial: true })
})

test('a group that is tidied keeps its shape, and grows over no other', async () => {
  const ids = ['a', 'b', 'c', 'd']
  const held = boardOf(ids.map((id) => ({ id, group: 'sales' })))
  const cards = modelOf(ids, ['a b', 'b d'])
  const { domainGroups, ...tidied } = await tidyLayer7(cards, held, BOARD_TIDY_DEFAULTS)
  const { x, y, width, height } = domainGroups![0]!
  const beside = { id: 'beside', x: x + width + 10, y, width: 200, height }
  const stands = boardWith(held, { ...tidied, domainGroups: [...domainGroups!, beside] })
  const [box] = (await tidyGroup(cards, stands, 'sales')).domainGroups!
  expect(rectsIntersect(box!, beside)).toBe(false)
  // With a precision of 0 the ratio may differ from 1 by less than 0.5, so the height may change
  // somewhat but not double.
  expect(box!.height / height).toBeCloseTo(1, 0)
})

test('the landscape grows around a group that needs more room, and its bands give way', async () => {
  const ids = ['a', 'b', 'c', 'd', 'e']
  // The bottom of this box is at 840 and the card in the band below starts at 900. The five cards
  // begin nearly on top of one another, so spreading them needs room that the band has to yield.
  const box = { id: 'sales', x: 300, y: 640, width: 300, height: 200 }
  const members = [...ids.map((id) => ({ id, group: 'sales' })), { id: 'mail', zone: 'management' as const }]
  const nodes = [...ids.map((id, i) => ({ id, x: 310 + i * 20, y: 660 })), { id: 'mail', x: 700, y: 900 }]
  const board = boardOf(members, { groups: [box], nodes })
  const cards = modelOf([...ids, 'mail'], ['a mail'])
  const tidied = await tidyGroup(cards, board, 'sales')
  const { geometry } = boardWith(board, tidied)
  const rects = rectsOn(cards, board, tidied)
  expect(rectHolds(zoneRect('landscape', geometry!), tidied.domainGroups![0]!)).toBe(true)
  expect(rectHolds(zoneRect('management', geometry!), rects.get('mail')!)).toBe(true)
})

test('where a group has no room, what stands beside it steps aside together, and the rest stays', async () => {
  const ids = ['a', 'b', 'c', 'd', 'e']
  // The first box holds the second and third, which stand 20 apart, and the fourth lies 20 below
  // it. Growth of sales thus pushes on a neighbour within the same outer group, on that outer
  // group, and through it on the group below.
  const groups = [
    { id: 'around', x: 260, y: 150, width: 900, height: 270 },
    { id: 'sales', x: 280, y: 200, width: 300, height: 200 },
    { id: 'beside', x: 600, y: 200, width: 300, height: 200 },
    { id: 'below', x: 280, y: 440, width: 880, height: 200 },
  ]
  const members: readonly Member[] = [
    ...ids.map((id) => ({ id, group: 'sales' })),
    { id: 'crm', group: 'beside' },
    { id: 'shop', group: 'around' },
    { id: 'bills', group: 'below' },
    { id: 'portal' },
    { id: 'far' },
  ]
  const nodes = [
    ...ids.map((id, i) => ({ id, x: 300 + i * 10, y: 260 })),
    { id: 'crm', x: 650, y: 260 },
    { id: 'shop', x: 930, y: 260 },
    { id: 'bills', x: 650, y: 500 },
    { id: 'portal', x: 300, y: 20 },
    { id: 'far', x: 1200, y: 1400 },
  ]
  const open = openBoard({
    ...modelOf([...ids, 'crm', 'shop', 'bills', 'portal', 'far'], ['a crm']),
    diagrams: [
      {
        ...boardOf(members, { groups, nodes, canvas: { width: 2000, height: 2000 } }),
        groups: groups.map(({ id }) => ({ id, name: id })),
      },
    ],
  })
  const tidied = await tidyGroup(open.model, open.diagram, 'sales')
  const { model: cards, diagram: board } = after(open, { commands: tidyCommands(open.diagram, tidied) })

  const rects = new Map(tidyCards(cards, board).map((card) => [card.placement.id, cardRect(card)]))
  const boxes = domainGroupRectMap(board.geometry!.groups)
  const [around, sales, beside, below] = groups.map(({ id }) => boxes.get(id)!)
  expect(overlapping([...rects.values()])).toEqual([])
  expect(overlapping([around!, below!])).toEqual([])
  // The outer group is not in this list, since it holds these three and would count as overlapping
  // them.
  expect(overlapping([sales!, beside!, rects.get('shop')!])).toEqual([])
  const astray = members.filter(({ id, group }) => group && !rectHolds(boxes.get(group)!, rects.get(id)!))
  expect(astray).toEqual([])
  expect(rectHolds(zoneRect('landscape', board.geometry!), unionRects([around!, below!])!)).toBe(true)
  expect(tidied.placements.map(({ id }) => id).filter((id) => id === 'portal' || id === 'far')).toEqual([])
  // Once there is room, a second tidy returns the one group with an unchanged box, which shows
  // that nothing had to step aside again.
  expect((await tidyGroup(cards, board, 'sales')).domainGroups).toEqual([{ id: 'sales', ...sales }])
})

test('on the largest landscape a group takes a shape for which there is room, or stays as it is', async () => {
  const ids = ['a', 'b', 'c', 'd', 'e', 'f']
  const tidiedAt = async (y: number) => {
    const group = { id: 'sales', x: 3500, y, width: 250, height: 200 }
    // Three cards in a row to the right leave 30 beside the group, so it cannot widen without
    // pushing them towards the edge. At 300 there is height to grow into instead; at 2800 the
    // canvas ends 400 further down, and the tidy must fail rather than place cards outside.
    const besides = [3780, 4020, 4260].map((x, i) => ({ id: `beside ${i}`, x, y }))
    const nodes = [...ids.map((id) => ({ id, x: 3510, y: y + 50 })), ...besides]
    const members = nodes.map(({ id }): Member => ({ id, ...(ids.includes(id) && { group: 'sales' }) }))
    const board = boardOf(members, { groups: [group], nodes, canvas: { width: 4800, height: 3200 } })
    const cards = modelOf([...ids, ...besides.map(({ id }) => id)], [])
    const tidied = await tidyGroup(cards, board, 'sales')
    const landscape = zoneRect('landscape', boardWith(board, tidied).geometry!)
    return [...rectsOn(cards, board, tidied).values()].filter((rect) => !rectHolds(landscape, rect))
  }
  expect(await tidiedAt(300)).toEqual([])
  await expect(tidiedAt(2800)).rejects.toThrow('no room')
})

test('on the largest landscape a group has no more room than the one around it can make', async () => {
  const ids = ['a', 'b', 'c', 'd', 'e', 'f']
  const groups = [
    { id: 'around', x: 3680, y: 300, width: 290, height: 270 },
    { id: 'sales', x: 3700, y: 340, width: 250, height: 200 },
  ]
  const nodes = [...ids.map((id) => ({ id, x: 3710, y: 390 })), { id: 'beside', x: 4300, y: 340 }]
  const members = nodes.map(({ id }): Member => ({ id, ...(ids.includes(id) && { group: 'sales' }) }))
  const board = boardOf(members, { groups, nodes, canvas: { width: 4800, height: 3200 } })
  const cards = modelOf([...ids, 'beside'], [])
  const tidied = await tidyGroup(cards, board, 'sales')
  const { geometry } = boardWith(board, tidied)
  const standing = [...geometry!.groups!, ...rectsOn(cards, board, tidied).values()]
  expect(standing.filter((rect) => !rectHolds(zoneRect('landscape', geometry!), rect))).toEqual([])
})

test('lines between cards that stay or step aside together keep their ways, whatever the group lets go', async () => {
  const ids = ['a', 'b', 'c', 'd', 'e']
  const groups = [
    { id: 'sales', x: 280, y: 200, width: 300, height: 200 },
    { id: 'beside', x: 600, y: 200, width: 600, height: 200 },
  ]
  const nodes = [
    ...ids.map((id, i) => ({ id, x: 300 + i * 10, y: 260 })),
    { id: 'crm', x: 620, y: 260 },
    { id: 'shop', x: 960, y: 260 },
    { id: 'portal', x: 20, y: 20 },
    { id: 'mail', x: 300, y: 20 },
  ]
  const above = [
    { x: 120, y: 5 },
    { x: 400, y: 5 },
  ]
  // The nodes serve as members too and name no group, so the tidy has to find its cards by where
  // their centres lie. The bend at 890 is halfway between the right edge of crm, 820, and the left
  // edge of shop, 960.
  const board = diagramWithRoutes(boardOf(nodes, { groups, nodes }), [
    { relationId: 'line 0', waypoints: above },
    { relationId: 'line 1', waypoints: [{ x: 890, y: 230 }] },
  ])
  const cards = modelOf([...ids, 'crm', 'shop', 'portal', 'mail'], ['portal mail', 'crm shop'])
  // Without pinned anchor points these routes are not kept for that reason, so what keeps them is
  // that both their ends made the same step.
  const options = { ...DEFAULT_TIDY_OPTIONS, pinAnchorPoints: false }
  const { placements, edgeRoutes } = await tidyGroup(cards, board, 'sales', options)
  const aside = placements.find(({ id }) => id === 'crm')!.x - 620
  // Without a real step the next expectation would hold even if routes did not travel with their
  // cards. Were crm to move by 120, the bend would have to go from 890 to 1010.
  expect(aside).toBeGreaterThan(0)
  expect(edgeRoutes!.map(({ waypoints }) => waypoints)).toEqual([above, [{ x: 890 + aside, y: 230 }]])
})

test('a group that grows stays inside the one around it, and what stands beside that steps aside', async () => {
  const ids = ['a', 'b', 'c', 'd', 'e']
  const groups = [
    { id: 'around', x: 260, y: 150, width: 340, height: 270 },
    { id: 'sales', x: 280, y: 200, width: 300, height: 200 },
    { id: 'beside', x: 620, y: 150, width: 300, height: 270 },
  ]
  const nodes = ids.map((id, i) => ({ id, x: 300 + i * 10, y: 260 }))
  const board = boardOf(
    ids.map((id) => ({ id, group: 'sales' })),
    { groups, nodes },
  )
  const tidied = await tidyGroup(modelOf(ids, []), board, 'sales')
  const boxes = domainGroupRectMap(boardWith(board, tidied).geometry!.groups)
  const [around, sales, beside] = groups.map(({ id }) => boxes.get(id)!)
  expect(rectHolds(around!, sales!)).toBe(true)
  expect(rectsIntersect(around!, beside!)).toBe(false)
})

test.each([
  { where: 'right of', insideX: 280, cardsX: 620 },
  { where: 'left of', insideX: 620, cardsX: 300 },
])('the own cards of a group come to stand $where the group inside it', async ({ insideX, cardsX }) => {
  const own = ['a', 'b', 'c', 'd', 'e']
  const groups = [
    { id: 'sales', x: 260, y: 150, width: 640, height: 300 },
    { id: 'inside', x: insideX, y: 200, width: 260, height: 210 },
  ]
  const members = [...own.map((id) => ({ id, group: 'sales' })), { id: 'crm', group: 'inside' }]
  // Whose card it is follows from its centre: that of crm is 130 from the left of the inner box,
  // exactly its middle, while the centres of the five own cards fall outside that box in both
  // cases.
  const nodes = [
    ...own.map((id, i) => ({ id, x: cardsX + i * 5, y: 250 })),
    { id: 'crm', x: insideX + 30, y: 250 },
  ]
  const board = {
    ...boardOf(members, { groups, nodes }),
    groups: groups.map(({ id }) => ({ id, name: id })),
  }
  const open = openBoard({ ...modelOf([...own, 'crm'], []), diagrams: [board] })
  const tidied = await tidyGroup(open.model, open.diagram, 'sales')
  const { model, diagram } = after(open, { commands: tidyCommands(open.diagram, tidied) })

  const rects = new Map(tidyCards(model, diagram).map((card) => [card.placement.id, cardRect(card)]))
  const boxes = domainGroupRectMap(diagram.geometry!.groups)
  const [sales, inside] = [boxes.get('sales')!, boxes.get('inside')!]
  // The card of the inner group is left out, as it lies within that group's box and would be
  // reported as an overlap. It is checked against that box on its own below.
  const held = [inside, ...own.map((id) => rects.get(id)!)]
  expect(overlapping(held)).toEqual([])
  expect(held.filter((rect) => !rectHolds(sales, rect))).toEqual([])
  expect(rectHolds(inside, rects.get('crm')!)).toBe(true)
})

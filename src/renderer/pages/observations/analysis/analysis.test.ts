import { expect, test } from 'vitest'

import { rectHolds } from '#renderer/geometry/rectangles.ts'
import { analysis, cause, experiment, observation, solution } from '#test/drivers/analysisRecords.ts'

import { largeAnalysis } from '../gallery/sampleAnalysis.ts'
import { analysisGraph, placeGraph } from './analysisGraph.ts'
import { brightChains, openEnds, pictureCounts } from './openEnds.ts'
import { analysisPicture, PICTURE_SIZE, type PictureNode } from './pictureLayout.ts'
import { pictureLinks, traceChain } from './pictureLinks.ts'

const here = analysis('', {
  observations: [
    observation('late', { number: 1, tone: 'problem' }),
    observation('quick', { number: 2, tone: 'bright' }),
    observation('old', { number: 3, archived: true }),
    observation('twin', { number: 4, history: [{ date: '', kind: 'merged', id: 'late' }] }),
  ],
  causes: [
    cause('rush', ['late', 'old', 'twin', { id: 'gap', scope: 'sales', strength: 'weak' }]),
    cause('care', ['quick']),
    cause('goal', ['rush'], { root: true }),
  ],
  solutions: [solution('slow', ['goal']), solution('drop', ['goal'], { state: 'dropped' })],
  experiments: [experiment('try', ['slow'], { strength: { slow: 'strong' } })],
})
const sales = analysis('sales', { observations: [observation('lost')], causes: [cause('gap', ['lost'])] })
const shop = analysis('sales/shop', { observations: [observation('lost')] })

test('records stand in lanes from what was seen to what ends it, and what lives on elsewhere is left out', () => {
  const picture = analysisPicture([here], { here: '', size: 'large' })
  expect(picture.nodes.map(({ key, lane }) => [key, lane])).toEqual([
    ['late', 0],
    ['quick', 0],
    ['care', 1],
    ['goal', 2],
    ['rush', 1],
    ['so:slow', 3],
  ])
  expect(picture.edges.map(({ from, to }) => `${from}>${to}`)).toEqual([
    'late>rush',
    'quick>care',
    'rush>goal',
    'goal>so:slow',
  ])
  expect(picture).toMatchObject({ boundaries: [], hereX: 24, headingY: 44 })
  expect(picture.lanes.map(({ kind }) => kind)).toEqual(['observations', 'causes', 'roots', 'solutions'])
  expect(analysisPicture([], { here: '', size: 'small' })).toMatchObject({
    nodes: [],
    width: 24 + 4 * 124 + 24,
  })
})

test('each scope below stands in a frame of its own, inside that of the scope above it', () => {
  const { width, height } = PICTURE_SIZE.small
  const empty = analysis('finance')
  const picture = analysisPicture([here, shop, empty, sales], { here: '', size: 'small' })
  const [outer, inner] = picture.boundaries
  expect(picture.boundaries.map(({ scope }) => scope)).toEqual(['sales', 'sales/shop'])
  expect(rectHolds(outer!, inner!)).toBe(true)
  const isInItsFrame = (node: PictureNode) => {
    const frame = picture.boundaries.find(({ scope }) => scope === node.scope)
    return frame ? rectHolds(frame, { ...node, width, height }) : node.x > outer!.x + outer!.width
  }
  expect(picture.nodes.filter((node) => !isInItsFrame(node))).toEqual([])
  expect(picture.edges.filter(({ crossing }) => crossing)).toMatchObject([{ from: 'sales#gap', to: 'rush' }])
  expect(picture.zoneY).toBe(34)
})

test('the same records give the same picture, in whatever order they come, and no card covers another', () => {
  const large = largeAnalysis()
  const turned = analysis('', {
    observations: large.observations.toReversed(),
    causes: large.causes.toReversed(),
    solutions: large.solutions.toReversed(),
  })
  const placed = ({ nodes }: ReturnType<typeof analysisPicture>) =>
    new Map(nodes.map(({ key, x, y }) => [key, `${x} ${y}`]))
  const picture = placed(analysisPicture([large], { here: '', size: 'far' }))
  expect(picture.size).toBe(290)
  expect(new Set(picture.values()).size).toBe(290)
  expect(placed(analysisPicture([turned], { here: '', size: 'far' }))).toEqual(picture)
})

test('the graph of one scope puts root causes behind the deepest cause, and each card beside its chain', () => {
  const below = [{ scope: 'sales', observation: observation('gap') }]
  const graph = analysisGraph(
    { ...here, causes: [...here.causes, cause('deep', ['goal'], { root: true })] },
    below,
  )
  expect(graph.nodes.map(({ key, lane, row }) => [key, lane, row])).toEqual([
    ['late', 0, 0],
    ['quick', 0, 1],
    ['sales#gap', 0, 2],
    ['care', 1, 0.5],
    ['deep', 3, 2],
    ['goal', 3, 1],
    ['rush', 1, 1.5],
  ])
  const places = placeGraph(graph, { laneWidth: 100, rowHeight: 10, top: 0, left: 0 })
  expect(places.find(({ key }) => key === 'rush')).toEqual({ key: 'rush', x: 150, y: 20 })
})

test('what was seen stands beside its causes, also where these are more', () => {
  const causes = ['late', 'quick'].flatMap((id) => [1, 2, 3].map((at) => cause(`${id}${at}`, [id])))
  const { nodes } = analysisGraph({ ...here, causes }, [])
  expect(nodes.slice(0, 2)).toMatchObject([
    { key: 'late', row: 1 },
    { key: 'quick', row: 4 },
  ])
})

test('an open end is a cause that nobody explains, here or above, and that is no root', () => {
  const scopes = [here, sales]
  expect([...openEnds(scopes, '')]).toEqual(['care'])
  const above = () => new Map([['care', [{ scope: '', cause: cause('top'), strength: 'weak' } as const]]])
  expect([...openEnds(scopes, '', above)]).toEqual([])
  expect([...brightChains(scopes, '')]).toEqual(['care'])
  expect(pictureCounts(scopes, '')).toEqual({
    observed: 2,
    analysed: 2,
    assumed: 4,
    verified: 0,
    roots: 1,
    openEnds: 0,
    bright: { observed: 1, analysed: 1, openEnds: 1 },
  })
})

test('the chain through a record leaves out what shares only a cause with it', () => {
  const links = pictureLinks([here, sales], '')
  expect([...traceChain('late', links)]).toEqual(['late', 'rush', 'goal', 'so:slow', 'so:drop', 'ex:try'])
  expect(links.at(-2)).toMatchObject({ from: 'so:slow', to: 'ex:try', strength: 'strong' })
})

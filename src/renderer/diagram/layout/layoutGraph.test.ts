import type { ElkNode } from 'elkjs/lib/elk-api.js'
import engine from 'elkjs/lib/elk-worker.min.js'
import { afterEach, expect, onTestFinished, test, vi } from 'vitest'

import { type Rect, rectHolds, rectsIntersect } from '#renderer/geometry/rectangles.ts'
import { DEFAULT_TIDY_OPTIONS } from '#renderer/model/boards/tidyOptions.ts'

import { canCancelElkLayout, cancelElkLayout, configureElkWorker, followElkLayouts } from './layoutEngine.ts'
import { type LayoutAnswer, type LayoutBox, type LayoutEdge, layoutGraph } from './layoutGraph.ts'
import { isLayoutRefusal, MAX_TIDY_NODES } from './layoutRefused.ts'
import { layoutOptionsFor } from './layoutSettings.ts'

const card = (id: string): LayoutBox => ({ id, width: 200, height: 130 })
const group = (id: string, ...cards: string[]): LayoutBox => ({
  id,
  width: 0,
  height: 0,
  children: cards.map(card),
})
const edge = (ends: string, ...labels: LayoutEdge['labels'] & object): LayoutEdge => {
  const [source, target] = ends.split(' ') as [string, string]
  return { id: ends, source, target, labels }
}
const rectOf = ({ positions, groupSizes }: LayoutAnswer, id: string): Rect => ({
  ...positions.get(id)!,
  ...(groupSizes.get(id) ?? { width: 200, height: 130 }),
})

/** Workers in this thread, which tell what they were asked and end when they are told. */
class HeardWorker extends EventTarget {
  readonly graphs: ElkNode[] = []
  isEnded = false
  readonly #engine = new engine.Worker()

  set onmessage(listen: Worker['onmessage']) {
    this.#engine.onmessage = listen
  }
  postMessage(message: { readonly cmd: string; readonly graph: ElkNode }) {
    if (message.cmd === 'layout') this.graphs.push(structuredClone(message.graph))
    this.#engine.postMessage(message)
  }
  terminate() {
    this.isEnded = true
  }
}

function hearWorkers(): HeardWorker[] {
  const workers: HeardWorker[] = []
  configureElkWorker(() => {
    workers.push(new HeardWorker())
    return workers.at(-1) as unknown as Worker
  })
  return workers
}
afterEach(() => configureElkWorker(undefined))

test('boxes flow along their lines, groups hold their cards, and labels widen the gap', async () => {
  const boxes = [group('sales', 'crm', 'shop'), card('billing'), card('mail')]
  const edges = [edge('crm shop'), edge('shop billing')]
  const narrow = await layoutGraph(boxes, edges, { direction: 'RIGHT', spacing: 40 })
  const wide = await layoutGraph(boxes, [edges[0]!, edge('shop billing', { width: 300, height: 16 })], {
    direction: 'RIGHT',
    spacing: 40,
  })

  const gap = (answer: LayoutAnswer) => rectOf(answer, 'billing').x - rectOf(answer, 'shop').x - 200
  expect(rectOf(narrow, 'shop').x).toBeGreaterThanOrEqual(rectOf(narrow, 'crm').x + 240)
  expect(gap(narrow)).toBeGreaterThanOrEqual(40)
  expect(gap(wide)).toBeGreaterThanOrEqual(300)
  expect([...narrow.groupSizes.keys()]).toEqual(['sales'])
  expect(rectHolds(rectOf(narrow, 'sales'), rectOf(narrow, 'crm'))).toBe(true)
  expect([...narrow.positions.keys()].toSorted()).toEqual(['billing', 'crm', 'mail', 'sales', 'shop'])
})

test('what no line joins is set in rows that a board can hold', async () => {
  const lone = Array.from({ length: 30 }, (_, i) => card(`lone ${i}`))
  const boxes = [group('a', 'a1', 'a2'), group('b', 'b1'), ...lone]
  const answer = await layoutGraph(boxes, [edge('a1 b1')])

  const rects = ['a', 'b', ...lone.map(({ id }) => id)].map((id) => rectOf(answer, id))
  expect(Math.max(...rects.map(({ y, height }) => y + height))).toBeLessThan(1600)
  expect(rects.filter((rect, i) => rects.slice(0, i).some((other) => rectsIntersect(rect, other)))).toEqual(
    [],
  )
})

test('the same board gives the same request, in whatever order it is told', async () => {
  const workers = hearWorkers()
  const boxes = [card('b'), group('g', 'g2', 'g1'), card('a')]
  const edges = [edge('b g1'), edge('a b'), edge('a g2')]
  await layoutGraph(boxes, edges)
  await layoutGraph(boxes.toReversed(), edges.toReversed())
  expect(workers.map(({ isEnded }) => isEnded)).toEqual([true, true])
  expect(workers[1]!.graphs).toEqual(workers[0]!.graphs)
})

test('a board with too many cards is refused before a worker starts', async () => {
  const workers = hearWorkers()
  const cards = Array.from({ length: MAX_TIDY_NODES + 1 }, (_, i) => card(`${i}`))
  const refusal = await layoutGraph([{ ...card('all'), children: cards }], []).catch(
    (cause: unknown) => cause,
  )
  expect(isLayoutRefusal(refusal, 'tooLarge')).toBe(true)
  expect(refusal).toMatchObject({ count: MAX_TIDY_NODES + 1, limit: MAX_TIDY_NODES })
  expect(workers).toEqual([])
  expect(await layoutGraph([], [])).toEqual({ positions: new Map(), groupSizes: new Map() })
})

test('the latest layout can be cancelled, also after an earlier one has ended', async () => {
  const workers = hearWorkers()
  const offered: boolean[] = []
  onTestFinished(followElkLayouts(() => offered.push(canCancelElkLayout())))
  const ended = layoutGraph([card('a')], [])
  const held = layoutGraph([card('a')], []).catch((cause: unknown) => cause)
  expect(canCancelElkLayout()).toBe(true)
  await ended
  cancelElkLayout()
  expect(isLayoutRefusal(await held, 'cancelled')).toBe(true)
  expect(offered).toEqual([true, true, false])
  expect(workers.every(({ isEnded }) => isEnded)).toBe(true)
})

test.each([
  {
    worker: 'fails',
    after: (worker: HeardWorker) => worker.dispatchEvent(new Event('error')),
    said: 'The layout worker failed.',
  },
  {
    worker: 'says nothing for a minute',
    after: () => vi.advanceTimersByTimeAsync(60_000),
    said: 'The layout worker stopped responding.',
  },
])('a worker that $worker ends the layout, and the next has another', async ({ after, said }) => {
  const workers: HeardWorker[] = []
  configureElkWorker(() => {
    workers.push(Object.assign(new HeardWorker(), { postMessage() {} }))
    return workers.at(-1) as unknown as Worker
  })
  vi.useFakeTimers()
  const lost = layoutGraph([card('a')], []).catch((cause: unknown) => cause)
  await vi.waitFor(() => expect(workers).toHaveLength(1))
  await after(workers[0]!)
  expect(await lost).toEqual(new Error(said))
  expect(workers[0]!.isEnded).toBe(true)

  vi.useRealTimers()
  hearWorkers()
  expect((await layoutGraph([card('a')], [])).positions.size).toBe(1)
})

test.each([
  {
    direction: 'hybrid',
    room: [1, 1],
    boxes: 9,
    settings: { direction: 'RIGHT', groupDirection: 'DOWN', hierarchy: 'SEPARATE_CHILDREN' },
  },
  { direction: 'vertical', room: [9, 1], boxes: 9, settings: { direction: 'DOWN' } },
  { direction: 'auto', room: [100, 111], boxes: 3, settings: { direction: 'DOWN' } },
  { direction: 'auto', room: [100, 110], boxes: 3, settings: { direction: 'RIGHT' } },
  { direction: 'auto', room: [100, 111], boxes: 2, settings: { direction: 'RIGHT' } },
] as const)(
  '$direction in $room with $boxes boxes',
  ({ direction, room: [width, height], boxes, settings }) => {
    const options = { ...DEFAULT_TIDY_OPTIONS, direction, density: 'spacious' } as const
    expect(layoutOptionsFor(options, { width, height }, boxes)).toEqual({ ...settings, spacing: 96 })
  },
)

import { afterEach, beforeEach, expect, test, vi } from 'vitest'

import { answerTo, type RouteRequest } from './routeRequests.ts'
import { configureLibavoidWorker, routeWithLibavoid, terminateLibavoidWorker } from './routingClient.ts'
import type { RoutingInput } from './routingTypes.ts'

/** A worker whose answers come when the test says so. */
class HeldWorker extends EventTarget {
  readonly requests: RouteRequest[] = []
  isEnded = false

  postMessage(request: RouteRequest) {
    this.requests.push(request)
  }
  async answer(index: number) {
    const data = await answerTo(this.requests[index]!)
    this.dispatchEvent(new MessageEvent('message', { data }))
  }
  terminate() {
    this.isEnded = true
  }
}

let workers: HeldWorker[] = []
beforeEach(() => {
  workers = []
  configureLibavoidWorker(() => {
    workers.push(new HeldWorker())
    return workers.at(-1) as unknown as Worker
  })
})
afterEach(() => {
  terminateLibavoidWorker('over')
  configureLibavoidWorker(undefined)
})

const input = (...ids: string[]): RoutingInput => ({
  nodes: ['a', 'b'].map((id, i) => ({ id, rect: { x: i * 600, y: 0, width: 200, height: 100 } })),
  groups: [],
  connections: ids.map((id) => ({ id, sourceId: 'a', targetId: 'b' })),
})

test('one worker serves all requests, and each caller hears its own answer', async () => {
  const [first, second] = [routeWithLibavoid(input('one')), routeWithLibavoid(input('two'))]
  await workers[0]!.answer(1)
  await workers[0]!.answer(0)
  expect([...(await first).routes.keys(), ...(await second).routes.keys()]).toEqual(['one', 'two'])
  expect(workers).toHaveLength(1)
})

test('when the worker fails every caller hears it, and the next request gets a new worker', async () => {
  const lost = Promise.allSettled([routeWithLibavoid(input('one')), routeWithLibavoid(input('two'))])
  workers[0]!.dispatchEvent(new Event('error'))
  expect(await lost).toMatchObject(
    Array(2).fill({ reason: { message: 'The routing worker failed. Try again.' } }),
  )

  const next = routeWithLibavoid(input('three'))
  await workers[0]!.answer(0)
  await workers[1]!.answer(0)
  expect([...(await next).routes.keys()]).toEqual(['three'])
  expect(workers.map(({ isEnded }) => isEnded)).toEqual([true, false])
})

test('a worker that has answered nothing for 20 seconds is ended', async () => {
  vi.useFakeTimers()
  const answered = routeWithLibavoid(input('one'))
  const silent = routeWithLibavoid(input('two')).catch((cause: unknown) => cause)
  await vi.advanceTimersByTimeAsync(15_000)
  await workers[0]!.answer(0)
  await answered

  await vi.advanceTimersByTimeAsync(15_000)
  expect(workers[0]!.isEnded).toBe(false)
  await vi.advanceTimersByTimeAsync(5000)
  expect(await silent).toEqual(new Error('The routing worker stopped responding.'))
  expect(workers[0]!.isEnded).toBe(true)
})

import { expect, test, vi } from 'vitest'

import { createRoutePreviewChannel, drawsTheSame, type LiveMove } from './routePreview.ts'

function heldChannel() {
  const asked: { readonly x: number; answer(): void; fail(): void }[] = []
  const shown: number[] = []
  const onStuck = vi.fn<() => void>()
  const channel = createRoutePreviewChannel({
    route: ([move]: readonly LiveMove[]) =>
      new Promise<number>((answer, fail) => {
        const { x } = move!
        asked.push({ x, answer: () => answer(x), fail: () => fail(new Error('no route')) })
      }),
    onResult: (x) => shown.push(x),
    watchdogMs: 1000,
    onStuck,
  })
  const moveTo = (...places: number[]) => places.forEach((x) => channel.send([{ id: 'card', x, y: 0 }]))
  return { ...channel, moveTo, asked, shown, onStuck }
}

const settled = () => new Promise((done) => setImmediate(done))

test('while a request runs only the latest moves wait, and a failed one is passed over', async () => {
  const { moveTo, asked, shown } = heldChannel()
  moveTo(1, 2, 3, 4)
  asked[0]!.answer()
  await settled()
  expect(asked.map(({ x }) => x)).toEqual([1, 4])

  moveTo(5)
  asked[1]!.fail()
  await settled()
  asked[2]!.answer()
  await settled()
  expect(shown).toEqual([1, 5])
})

test('an answer that comes after the end is not shown', async () => {
  const { moveTo, stop, asked, shown } = heldChannel()
  moveTo(1, 2)
  stop()
  asked[0]!.answer()
  await settled()
  expect([shown, asked.length]).toEqual([[], 1])
})

test('a request without an answer ends the channel for good', async () => {
  vi.useFakeTimers()
  const { moveTo, asked, onStuck } = heldChannel()
  moveTo(1, 2)
  await vi.advanceTimersByTimeAsync(1000)
  moveTo(3)
  asked[0]!.answer()
  await vi.advanceTimersByTimeAsync(5000)
  expect(asked).toHaveLength(1)
  expect(onStuck).toHaveBeenCalledOnce()
})

const bend = { x: 1, y: 1 }
test.each([
  { stored: undefined, preview: { waypoints: [] }, same: true },
  { stored: undefined, preview: { waypoints: [bend] }, same: false },
  { stored: { waypoints: [] }, preview: { waypoints: [], labelPosition: bend }, same: false },
  { stored: { waypoints: [bend], source: 'manual' }, preview: { waypoints: [{ ...bend }] }, same: true },
  { stored: { waypoints: [bend] }, preview: { waypoints: [bend], source: 'auto' }, same: false },
] as const)('$stored and its preview $preview draw the same: $same', ({ stored, preview, same }) => {
  const row = { relationId: 'line' }
  expect(drawsTheSame(stored && { ...row, ...stored }, { ...row, ...preview })).toBe(same)
})

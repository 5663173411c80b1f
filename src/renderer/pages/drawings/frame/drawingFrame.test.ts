import { afterEach, beforeEach, expect, test, vi } from 'vitest'

import type { Drawing } from '#renderer/model/kinds/diagram.ts'
import { writeRefusals } from '#renderer/model/refusedWrites/refusedWrites.ts'
import { watchRepositories } from '#renderer/model/repositories/watchRepositories.ts'
import { memoryRepositories } from '#renderer/storage/browser/memoryRepositories.ts'

import { drawingFrame, FRAME_SILENCE_MS } from './drawingFrame.ts'
import { drawingKeeper } from './drawingKeeper.ts'
import { type FrameEvent, frameEvent, type FrameMessage } from './frameMessages.ts'
import { SAVE_LIMIT_MS } from './numberedSaves.ts'

const page = (label: string) =>
  `<mxGraphModel><root><mxCell id="0"/><mxCell id="1" parent="0"/><mxCell id="2" parent="1" vertex="1" value="${label}"/></root></mxGraphModel>`
const [OLD, NEW, THEIRS] = ['Old', 'New', 'Theirs'].map(page) as [string, string, string]
const PICTURE = '<svg xmlns="http://www.w3.org/2000/svg"></svg>'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

/** The editor in its frame, as far as a test lets it answer. */
function openFrame({
  refused,
  readOnly,
  lands = true,
}: { refused?: string; readOnly?: string; lands?: boolean } = {}) {
  let stored: Drawing | undefined = { xml: OLD, links: [] }
  const posted: FrameMessage[] = []
  const left = vi.fn<() => void>()
  const frame = drawingFrame(
    {
      put: async () => (refused ? { refused } : { contentAddress: 'sha256:1' }),
      update(drawing) {
        if (lands) stored = drawing
        return lands
      },
      xml: () => stored?.xml,
      isPictured: () => stored?.picture !== undefined,
    },
    () => ({
      dark: false,
      elements: [],
      config: {},
      refused: readOnly,
      post: (message) => void posted.push(message),
      exit: left,
      handOver() {},
      print() {},
      follow() {},
    }),
  )
  frame.open()
  const says = (event: object) => frame.hear(frameEvent(JSON.stringify(event)) as FrameEvent)
  const asked = () => posted.filter(({ action }) => action === 'export')
  says({ event: 'init' })
  says({ event: 'load' })
  return {
    frame,
    posted,
    left,
    says,
    stored: () => stored?.xml,
    store: (xml: string, picture?: string) => {
      stored = { xml, links: [], ...(picture && { picture }) }
      frame.merge()
    },
    work: () => frame.state().work.state,
    asked,
    /** Answers the newest question, or one before it. */
    answer: (xml: string, at = -1) => {
      const message = asked().at(at)
      says({ event: 'export', xml, data: PICTURE, message })
    },
  }
}

test('a drawing is saved as it was asked for, and two presses ask once', async () => {
  const { frame, says, answer, asked, stored, work, posted } = openFrame()
  says({ event: 'autosave', xml: NEW })
  expect(work()).toBe('dirty')
  const ends = [frame.save(), frame.save()]
  expect(asked()).toHaveLength(1)
  answer(NEW)
  answer(NEW)
  expect(await Promise.all(ends)).toEqual(['saved', 'saved'])
  expect([stored(), work(), posted.at(-1)]).toEqual([NEW, 'saved', { action: 'status', modified: false }])
  frame.merge()
  expect(posted.some(({ action }) => action === 'merge')).toBe(false)
})

test('what is drawn while a save runs is still to be saved', async () => {
  const { frame, says, answer, work } = openFrame()
  const end = frame.save()
  answer(NEW)
  says({ event: 'autosave', xml: THEIRS })
  answer(NEW)
  expect([await end, work()]).toEqual(['dirty', 'dirty'])
})

test('an answer that was lost is forgotten, and never taken for the next save', async () => {
  const { frame, answer, stored, work } = openFrame()
  const lost = frame.save()
  vi.advanceTimersByTime(SAVE_LIMIT_MS)
  expect([await lost, work()]).toEqual(['failed', 'failed'])
  const next = frame.save()
  answer(OLD, -2)
  answer(NEW)
  answer(NEW)
  expect([await next, stored()]).toEqual(['saved', NEW])
})

test('what others store comes into the drawing, and into a save that is under way', async () => {
  const { frame, store, answer, posted, asked, stored } = openFrame()
  const end = frame.save()
  answer(NEW)
  store(THEIRS)
  expect(frame.state().merged).toBe(true)
  const merge = posted.find(({ action }) => action === 'merge')
  expect(merge).toMatchObject({ base: expect.stringContaining('"Old"') as string })
  expect(asked().at(-1)).toMatchObject({ format: 'xml' })
  answer(THEIRS + NEW)
  answer(THEIRS + NEW)
  expect([await end, stored()]).toEqual(['saved', THEIRS + NEW])
})

test('what somebody else has saved leaves nothing to save here, until one draws on', () => {
  const { frame, says, store, work } = openFrame()
  store(THEIRS, 'sha256:2')
  says({ event: 'autosave', xml: THEIRS.replace('<mxGraphModel', '<mxGraphModel dx="1406" dy="597"') })
  expect([frame.state().merged, work()]).toEqual([true, 'clean'])
  says({ event: 'autosave', xml: NEW })
  expect(work()).toBe('dirty')
})

test('a save stops for the person to see that others changed the same shape', async () => {
  const { frame, says, store, answer, stored } = openFrame()
  const end = frame.save()
  answer(NEW)
  store(THEIRS)
  says({ event: 'bkMet' })
  answer(NEW)
  expect([await end, frame.state().isMet, stored()]).toEqual(['met', true, THEIRS])
})

test('a drawing that was saved and met another one is saved again, with a picture of both', async () => {
  const { frame, store, answer, stored, work } = openFrame()
  const end = frame.save()
  answer(NEW)
  answer(NEW)
  await end
  store(THEIRS + NEW)
  expect(work()).toBe('saving')
  answer(THEIRS + NEW)
  answer(THEIRS + NEW)
  await vi.waitFor(() => expect([stored(), work()]).toEqual([THEIRS + NEW, 'saved']))
})

test.each([
  { refused: 'shell.scopeGone', refusal: 'shell.scopeGone' },
  { lands: false, refusal: undefined },
])('a refused save keeps the drawing and says why: $refusal', async ({ refusal, ...how }) => {
  const { frame, answer, stored } = openFrame(how)
  const end = frame.save()
  answer(NEW)
  answer(NEW)
  expect([await end, stored(), frame.state().refusal]).toEqual(['failed', OLD, refusal])
})

test('in a scope that can only be read no save is begun, and what is drawn stays', async () => {
  const { frame, says, asked, work } = openFrame({ readOnly: 'shell.readOnlyRefused' })
  says({ event: 'save', xml: NEW })
  expect([work(), frame.state().refusal]).toEqual(['failed', 'shell.readOnlyRefused'])
  expect([await frame.save(), asked()]).toEqual(['failed', []])
})

test('an editor that says nothing can be tried again in a frame of its own, and may still come late', () => {
  const { frame, says } = openFrame()
  frame.retry()
  vi.advanceTimersByTime(FRAME_SILENCE_MS)
  expect(frame.state()).toMatchObject({ stage: 'silent', attempt: 1 })
  frame.retry()
  expect(frame.state()).toMatchObject({ stage: 'opening', attempt: 2 })
  vi.advanceTimersByTime(FRAME_SILENCE_MS)
  says({ event: 'init' })
  vi.advanceTimersByTime(FRAME_SILENCE_MS)
  expect(frame.state()).toMatchObject({ stage: 'opening', attempt: 2 })
  says({ event: 'load' })
  expect(frame.state()).toMatchObject({ stage: 'ready', attempt: 2 })
})

test('a picture that was not kept is saved again by the editor, and held nowhere else', async () => {
  const refusals = writeRefusals(
    () => {},
    () => {},
  )
  const own = memoryRepositories()
  const { images } = watchRepositories(own, refusals)
  vi.spyOn(own.images, 'put').mockRejectedValue(new Error('full'))
  const keeper = drawingKeeper({ scope: 'sales', images, session: {} as never, id: 'flow' })
  await expect(keeper.put(new Uint8Array())).rejects.toThrow('full')
  expect(refusals.list()).toEqual([])
})

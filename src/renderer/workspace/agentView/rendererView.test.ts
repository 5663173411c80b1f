/*
 * Checks what `rendererView` waits for, how long, and with which reason it gives up. `screen`
 * supplies a small fake session and lets a test report editor and page handles itself, while
 * `outcome` runs one operation on fake time and tells how it ended and after how many
 * milliseconds.
 */
import { beforeEach, expect, onTestFinished, test, vi } from 'vitest'

import { type EditorHandle, EditorRefused } from '#renderer/diagram/requests/editorHandle.ts'
import { fromArrays } from '#renderer/model/kinds/workingModel.ts'
import type { PageHandle } from '#renderer/records/views/pageHandle.ts'
import { landscape } from '#test/drivers/openBoard.ts'

import { rendererView } from './rendererView.ts'

beforeEach(() => {
  // Fakes `Date` as well as the timers, so the waits can be measured exactly without real time
  // passing.
  vi.useFakeTimers()
  onTestFinished(() => void vi.useRealTimers())
})

/** A scope with a board and a sheet, of which the board is up. */
function screen() {
  let active = 'board'
  const model = fromArrays({
    name: 'Sales',
    elements: [],
    relations: [],
    diagrams: [landscape('board', { colourBy: 'owner' }), { ...landscape('sheet'), kind: 'sheet' }],
  })
  const session = {
    currentActiveId: () => active,
    indexed: () => model,
    setActiveDiagramId: (id: string) => void (active = id),
  }
  const view = rendererView(() => ({ session, focusElement() {} }))
  // By default a settled editor on `board`; a test overrides just the facts it is about.
  const board = (facts: Partial<EditorHandle>) =>
    view.onEditorHandle({ activeDiagramId: 'board', busy: false, ...facts } as EditorHandle)
  const page = (facts: Partial<PageHandle>) =>
    view.onPageHandle({ diagramId: 'sheet', ...facts } as PageHandle)
  return { ...view.operations, board, page, active: () => active }
}

/** Whether it succeeded, or why not, and after how long. */
async function outcome(work: Promise<unknown>) {
  const began = Date.now()
  const told = (how: string | undefined) => ({ how, after: Date.now() - began })
  // Both handlers are attached before time moves on, so a rejection during the advance is already
  // handled.
  const said = work.then(
    () => told('done'),
    (cause: { reason?: string }) => told(cause.reason),
  )
  // Longer than anything here waits.
  await vi.advanceTimersByTimeAsync(60_000)
  return said
}

test('a board that is asked for comes up, and is waited for until it is drawn', async () => {
  const { show, board, active } = screen()
  setTimeout(() => board({ activeDiagramId: 'sheet', busy: true }), 100)
  setTimeout(() => board({ activeDiagramId: 'sheet' }), 900)
  const { how, after } = await outcome(show('sheet'))
  expect([how, active()]).toEqual(['done', 'sheet'])
  // No upper bound, since `show` waits a little longer after the board first looks settled.
  expect(after).toBeGreaterThanOrEqual(900)

  // This editor stays busy for good, so the wait runs to its full limit.
  board({ busy: true })
  expect(await outcome(show('board'))).toEqual({ how: 'busy', after: 10_000 })
})

test('the page of another view is waited for, and not for ever', async () => {
  const { sheet, page } = screen()
  // No page has reported itself yet.
  expect(await outcome(sheet('sheet', { maxPixels: 9 }))).toEqual({ how: 'gone', after: 5000 })
  page({
    capture: async ({ maxPixels }) => ({ png: new Uint8Array(), width: maxPixels, height: 1, pixelRatio: 1 }),
  })
  // Needs no advance of the clock: the page is there at the first look.
  expect(await sheet('sheet', { maxPixels: 9 })).toMatchObject({ width: 9 })
})

test('what the board refuses is told with its reason', async () => {
  const { tidy, board } = screen()
  expect(await outcome(tidy({}))).toMatchObject({ how: 'gone' })
  board({ tidy: () => Promise.reject(new EditorRefused('busy')) })
  expect(await outcome(tidy({}))).toMatchObject({ how: 'busy' })
  board({ tidy: () => Promise.reject(new Error('too large')) })
  // An error that is no refusal comes through unchanged.
  await expect(tidy({})).rejects.toThrow('too large')
})

test('what is selected, and coloured, is told of the view that is up', async () => {
  const { selected, colourBy, board, page, sheet } = screen()
  // No editor has reported yet, so the colour comes from the stored diagram.
  expect(colourBy('board')).toBe('owner')
  board({ selectedElementId: 'crm', colourBy: 'lifecycle' })
  expect([selected(), colourBy('board')]).toEqual(['crm', 'lifecycle'])
  page({ selectedId: 'shop', capture: async () => ({}) as never })
  // Makes `sheet` the active view, so from here on the selection is read from the page handle.
  await sheet('sheet', { maxPixels: 1 })
  expect(selected()).toBe('shop')
  page({ selectedId: undefined })
  expect(selected()).toBeUndefined()
})

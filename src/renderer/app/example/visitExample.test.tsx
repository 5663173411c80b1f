import { beforeEach, expect, test, vi } from 'vitest'

import { readScope } from '#renderer/model/repositories/readScopes.ts'
import { startedPage, wayTo } from '#test/drivers/startedPage.ts'

import type { Examples } from '../start/bootState.ts'
import { startApp } from '../start/startApp.ts'
import { takeWayIn } from '../waysIn/takeWayIn.ts'
import { keepExample, keepNotNow, keepNow } from './keepExample.ts'
import { leaveExample } from './leaveExample.ts'
import { visitExample } from './visitExample.ts'
import { visitingOf } from './visitingOf.ts'

wayTo('example')
const folder = wayTo('testVisitFolder')
const offer = {
  key: 'acme',
  path: 'acme',
  label: 'Acme',
  descriptionKey: '',
  load: async () => ({ scopes: [] }),
}

function examples(holdsWork: boolean): Examples {
  return {
    offers: [offer],
    keepAsks: async () => holdsWork,
    async keepVisit(_visited, { scopes }) {
      if (!holdsWork) return {}
      await scopes.create('acme', { name: 'Kept' })
      return { under: 'acme' }
    },
  }
}
const query = () => location.search

beforeEach(() => history.replaceState(null, '', '/?open=x'))

test('an example is visited over the person’s own source, and left for its home', async () => {
  const source = { provider: 'memory', name: '', key: '', transient: true }
  const { page, render, at } = startedPage({ examples: examples(true), parts: { source } })
  const entries = history.length
  await Promise.all([visitExample(page, offer), visitExample(page, offer)])
  expect([page.shell.source.provider, query(), page.choseFrom, history.length - entries]).toEqual([
    'example',
    '?open=x&example=acme',
    undefined,
    1,
  ])
  await vi.waitFor(() => expect(page.visit?.holdsWork).toBe(true))
  expect(visitingOf(page)?.isOverUnkept).toBe(true)

  await leaveExample(page)
  expect([at(), query(), location.hash, page.visit]).toEqual(['memory:', '?open=x', '#/-/home', undefined])
  expect(render).toHaveBeenLastCalledWith({})
})

test('beside other work a copy is kept after a question, and once however often it is asked', async () => {
  const given = examples(true)
  const keepVisit = vi.spyOn(given, 'keepVisit')
  const { page, render, at } = startedPage({ examples: given })
  await visitExample(page, offer)
  await keepExample(page)
  expect(page.visit?.asking).toBe(true)
  keepNotNow(page)
  expect(page.visit).not.toHaveProperty('asking')

  await Promise.all([keepNow(page), keepNow(page), keepExample(page)])
  expect([at(), keepVisit.mock.calls.length]).toEqual(['memory:', 1])
  expect(render).toHaveBeenLastCalledWith({ notice: 'example.keptUnder', noticeWith: { name: 'Kept' } })
  expect(await readScope(page.shell.repositories.scopes, 'acme')).toBeDefined()
})

test('a copy that fails leaves the visit as it was', async () => {
  const cause = new Error('full')
  const given = { ...examples(false), keepVisit: () => Promise.reject(cause) }
  const { page, render } = startedPage({ examples: given })
  await visitExample(page, offer)
  await keepExample(page)
  expect(page.visit?.offer).toBe(offer)
  expect(render).toHaveBeenLastCalledWith({}, { cause, key: 'example.notKept' })
})

test('another source opened during a visit ends it, without a way back', async () => {
  const { page, at } = startedPage({ ways: [folder], examples: examples(false) })
  await visitExample(page, offer)
  await takeWayIn(page, folder, async () => '/work')
  expect([at(), page.visit, page.choseFrom, query()]).toEqual([
    'testVisitFolder:/work',
    undefined,
    undefined,
    '?open=x',
  ])
})

test('a page that began in an example puts back what was held for the source underneath, as that is left for', async () => {
  history.replaceState(null, '', '/?example=acme')
  const left = vi.fn(async () => [])
  const { page, at } = startedPage({
    examples: examples(false),
    parts: { heldSteps: { left } as never },
  })
  await startApp(page, { place: undefined })
  expect([page.shell.source.provider, left.mock.calls.length]).toEqual(['example', 0])
  await leaveExample(page)
  expect([at(), left.mock.calls.length]).toEqual(['memory:', 1])
})

wayTo('example')

/** Without a key of its own a failure is told as “The place where your work is kept could not be opened”. */
test('an example that is not kept is not told as a place of work that is out of reach', async () => {
  const cause = new Error('full')
  const examples = { offers: [offer], keepAsks: async () => false, keepVisit: () => Promise.reject(cause) }
  const { page, render } = startedPage({ examples })
  await visitExample(page, offer)
  await keepExample(page)
  expect(render.mock.lastCall?.[1]).toMatchObject({ cause, key: expect.stringContaining('example.') })
})

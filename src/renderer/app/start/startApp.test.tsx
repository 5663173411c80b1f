import { beforeEach, expect, test, vi } from 'vitest'

import { endDraft, holdDraft } from '#renderer/kit/drafts/heldDrafts.ts'
import { stepOf } from '#renderer/model/repositories/scopeWork.ts'
import { startedPage, wayTo } from '#test/drivers/startedPage.ts'

import { goBack } from '../waysIn/goBack.ts'
import { askedInAddress } from './askedInAddress.ts'
import { closingLoses } from './closingLoses.ts'
import { firstLanguage } from './openedSource.ts'
import { startApp } from './startApp.ts'

const remembered = wayTo('testRemembered', { resume: async () => '/last' })
const broken = wayTo('testBroken', {
  resume: () => Promise.reject(new Error('gone')),
  fromLocation: () => {
    throw new Error('odd')
  },
})
const needed = wayTo('testNeeded', { required: () => true })
const named = wayTo('testNamed', { fromLocation: ({ search }) => (search ? 'team' : undefined) })

const begin = (address: string) => history.replaceState(null, '', address)
beforeEach(() => begin('/'))

test.each([
  { address: '/', ways: [broken, remembered], opens: 'testRemembered:/last', lands: {} },
  { address: '/?server', ways: [remembered, named], opens: 'testNamed:team', lands: {} },
  { address: '/#/-/nonsense', ways: [], opens: 'memory:', lands: { notice: 'shell.placeUnknown' } },
  { address: '/#/-/nonsense', ways: [needed], opens: 'memory:', lands: {} },
  { address: '/#/-/register', ways: [needed], opens: 'memory:', lands: {} },
  { address: '/#/-/register', ways: [], opens: 'memory:', lands: { place: { scope: '', page: 'register' } } },
  {
    address: '/?open=preferences',
    ways: [],
    opens: 'memory:',
    lands: { place: { scope: '', page: 'preferences' }, under: [{ scope: '', page: 'home' }] },
  },
])('a page at $address opens $opens and lands at $lands', async ({ address, ways, opens, lands }) => {
  begin(address)
  const { page, render, at } = startedPage({ ways })
  await startApp(page, askedInAddress())
  expect(at()).toBe(opens)
  expect(render).toHaveBeenCalledExactlyOnceWith(lands)
  expect(location.search).not.toContain('open')
})

test('where the place of last time does not open, the recent ones are known all the same', async () => {
  const away = wayTo('testAway', {
    hostMenu: true,
    resume: async () => ({
      toString() {
        throw new Error('away')
      },
    }),
    recent: async () => [{ key: '/other', label: 'Other' }],
  })
  const { page } = startedPage({ ways: [away] })
  await expect(startApp(page, askedInAddress())).rejects.toThrow('away')
  expect(page.recents).toEqual([{ key: '/other', label: 'Other' }])
})

test('a link to a board opens the app also for somebody who may not read there yet', async () => {
  const { page, render } = startedPage({ parts: { opensAt: { scope: 'sales', view: 'main' } } })
  vi.spyOn(page.shell.repositories.scopes, 'tree').mockRejectedValue(new Error('not signed in'))
  await startApp(page, askedInAddress())
  expect(render).toHaveBeenCalledExactlyOnceWith({})
})

test('a page begins in the language that was chosen in this browser', () => {
  expect(firstLanguage()).toBe('en')
  localStorage.setItem('tolmar.preferences', '{"language":"nl"}')
  expect(firstLanguage()).toBe('nl')
  localStorage.clear()
})

test('from a place that an earlier page remembered one gets back to what is kept here', async () => {
  const { page, at } = startedPage({ ways: [remembered] })
  const { scopes } = page.shell.repositories
  const { root } = await scopes.tree()
  const steps = [stepOf({ type: 'project.settings', patch: { name: 'Acme' } })]
  await scopes.apply([{ scope: root.id, steps }])
  await startApp(page, askedInAddress())
  await goBack(page)
  expect(at()).toBe('memory:')
})

test('changes held from an earlier page are put back first, and that is what is told', async () => {
  begin('/#/-/nonsense')
  const { page, render } = startedPage()
  const { scopes } = page.shell.repositories
  const { root } = await scopes.tree()
  const release = vi.fn()
  const line = {
    scope: { id: root.id, address: '' },
    steps: [stepOf({ type: 'project.settings', patch: { name: 'Acme' } })],
    release,
  }
  page.shell = { ...page.shell, heldSteps: { left: async () => [line] } as never }
  await startApp(page, askedInAddress())
  expect(render).toHaveBeenCalledWith({ notice: 'shell.pendingRecovered' })
  expect([(await scopes.tree()).root.name, release.mock.calls.length]).toEqual(['Acme', 1])
})

test('the host hears what closing would lose, the most pressing first, and no reload goes over it', () => {
  const reportUnsaved = vi.fn()
  const loses = closingLoses({ reportUnsaved })
  const source = { provider: 'memory', name: '', key: '' }
  const draft = holdDraft()
  loses.onRefusedWork(2)
  loses.onUnsavedWork(true)
  loses.onUnsavedWork(false)
  expect(loses.mayReload(source)).toBe(false)
  loses.onRefusedWork(0)
  expect(loses.mayReload(source)).toBe(false)
  endDraft(draft)
  expect(reportUnsaved.mock.calls).toEqual([
    ['draft', 0],
    ['refused', 2],
    ['write', 2],
    ['refused', 2],
    ['draft', 0],
    ['clean', 0],
  ])
  expect([loses.mayReload(source), loses.mayReload({ ...source, transient: true })]).toEqual([true, false])
})

test.each([
  { holds: 'nothing', name: '', offered: false },
  { holds: 'work', name: 'Acme', offered: true },
])('a folder that opens again offers the way back to a browser with $holds: $offered', async (given) => {
  const { page } = startedPage({ ways: [remembered] })
  const { scopes } = page.shell.repositories
  const { root } = await scopes.tree()
  if (given.name) {
    const steps = [stepOf({ type: 'project.settings', patch: { name: given.name } })]
    await scopes.apply([{ scope: root.id, steps }])
  }
  await startApp(page, { place: undefined })
  expect(page.choseFrom !== undefined).toBe(given.offered)
})

import { expect, onTestFinished, test, vi } from 'vitest'

import { endDraft, holdDraft } from '#renderer/kit/drafts/heldDrafts.ts'
import { answerLeave } from '#renderer/kit/drafts/leaveWithDrafts.ts'

import { startedPage, wayTo } from '../../../../test/drivers/startedPage.ts'
import { askedInAddress } from '../start/askedInAddress.ts'
import { startApp } from '../start/startApp.ts'
import { followVisits } from './followVisits.ts'

wayTo('example')
const offer = {
  key: 'acme',
  path: 'acme',
  label: 'Acme',
  descriptionKey: '',
  load: async () => ({ scopes: [] }),
}

/** The window moves by itself to an entry with another address. */
function moveTo(address: string) {
  history.replaceState(null, '', address)
  window.dispatchEvent(new PopStateEvent('popstate'))
}

test('going back out of a visit leaves it and going forward enters it, unheard by the app that is up', async () => {
  history.replaceState(null, '', '/')
  const { page, render, at } = startedPage({
    examples: { offers: [offer], keepAsks: async () => false, keepVisit: async () => ({}) },
  })
  onTestFinished(followVisits(page, Promise.resolve()))
  const heardByApp = vi.fn()
  window.addEventListener('popstate', heardByApp)

  moveTo('/?example=acme#/-/register')
  await vi.waitFor(() => expect(render).toHaveBeenLastCalledWith({ place: { scope: '', page: 'register' } }))
  expect(page.shell.source.provider).toBe('example')
  moveTo('/?example=acme#/-/people')
  expect(heardByApp).toHaveBeenCalledTimes(1)

  const draft = holdDraft()
  moveTo('/#/-/checks')
  answerLeave(false)
  await vi.waitFor(() => expect(page.visit).toBeDefined())
  moveTo('/#/-/checks')
  answerLeave(true)
  await vi.waitFor(() => expect(render).toHaveBeenLastCalledWith({ place: { scope: '', page: 'checks' } }))
  expect([at(), heardByApp.mock.calls.length]).toEqual(['memory:', 1])

  endDraft(draft)
  window.removeEventListener('popstate', heardByApp)
})

test('an address that changes while a page opens its example is where that one lands', async () => {
  history.replaceState(null, '', '/?example=acme')
  const { page, render } = startedPage({
    examples: { offers: [offer], keepAsks: async () => false, keepVisit: async () => ({}) },
  })
  const started = startApp(page, askedInAddress())
  onTestFinished(followVisits(page, started))
  moveTo('/?example=acme#/-/register')
  await started
  expect(render).toHaveBeenCalledExactlyOnceWith({ place: { scope: '', page: 'register' } })
})

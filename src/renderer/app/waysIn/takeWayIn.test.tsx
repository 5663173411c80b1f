import { expect, test, vi } from 'vitest'

import { endDraft, holdDraft } from '#renderer/kit/drafts/heldDrafts.ts'
import { answerLeave } from '#renderer/kit/drafts/leaveWithDrafts.ts'

import { startedPage, wayTo } from '../../../../test/drivers/startedPage.ts'
import { goBack } from './goBack.ts'
import { takeWayIn } from './takeWayIn.ts'

const folder = wayTo('testFolder', {
  hostMenu: true,
  failedKey: 'shell.notKept',
  remember: (stored, opening) => ({ ...stored, workingDirectory: opening }),
  forget: ({ workingDirectory: _forgotten, ...stored }) => stored,
  recent: async () => [{ key: '/work', label: 'Work' }],
})
const server = wayTo('testServer', {}, true)
const to = (place: string) => async () => place

test('a way in opens, is remembered beside what other tabs chose, and leads back once', async () => {
  const { page, render, at } = startedPage({ ways: [folder], stored: { themeMode: 'light' } })
  await page.shell.preferences.write({ themeMode: 'dark' })
  await takeWayIn(page, folder, to('/work'))
  expect(at()).toBe('testFolder:/work')
  expect(await page.shell.preferences.read()).toEqual({ themeMode: 'dark', workingDirectory: '/work' })
  expect(page.recents).toHaveLength(1)

  await takeWayIn(page, folder, to('/other'))
  await Promise.all([goBack(page), goBack(page)])
  expect([at(), page.stored['workingDirectory']]).toEqual(['testFolder:/work', '/work'])
  await goBack(page)
  expect([at(), render.mock.calls.length]).toEqual(['testFolder:/work', 3])
})

test('going back to where nothing was chosen forgets the place, and a closed source opens again', async () => {
  const { page, at } = startedPage({ ways: [folder, server] })
  await takeWayIn(page, folder, to('/work'))
  await goBack(page)
  expect([at(), page.stored]).toEqual(['memory:', {}])

  await takeWayIn(page, server, to('team'))
  await takeWayIn(page, folder, to('/work'))
  await goBack(page)
  expect(at()).toBe('testServer:team, again')
})

test('the first place of all leads back to none', async () => {
  const required = wayTo('testFolder', { required: () => true })
  const { page, at } = startedPage({ ways: [required] })
  await takeWayIn(page, required, to('/work'))
  expect([at(), page.choseFrom]).toEqual(['testFolder:/work', undefined])
  await takeWayIn(page, required, to('/other'))
  await goBack(page)
  expect(at()).toBe('testFolder:/work')
})

test('what the person chose goes on where the browser keeps no preferences', async () => {
  const { page } = startedPage({ ways: [folder], stored: { themeMode: 'dark' } })
  vi.spyOn(page.shell.preferences, 'read').mockResolvedValue(undefined)
  await takeWayIn(page, folder, to('/work'))
  expect(page.stored).toEqual({ themeMode: 'dark', workingDirectory: '/work' })
})

test('typed words stay until the person lets them go', async () => {
  const { page, render, at } = startedPage({ ways: [folder] })
  const draft = holdDraft()
  const staying = takeWayIn(page, folder, to('/work'))
  await Promise.resolve()
  answerLeave(false)
  await staying
  expect([at(), render.mock.calls]).toEqual(['memory:', []])

  const leaving = takeWayIn(page, folder, to('/work'))
  await Promise.resolve()
  answerLeave(true)
  await leaving
  expect(at()).toBe('testFolder:/work')
  endDraft(draft)
})

test('a place that does not open is told in its own words, and nothing else moves', async () => {
  const { page, render, at, said } = startedPage({ ways: [folder] })
  await takeWayIn(page, folder, async () => undefined)
  expect(render).not.toHaveBeenCalled()

  const cause = new Error('gone')
  await takeWayIn(page, folder, () => Promise.reject(cause))
  expect(render).toHaveBeenCalledWith({}, { cause, key: 'shell.notKept' })
  expect([at(), said()]).toEqual(['memory:', ['nothing was chosen', 'the source was not opened']])
})

/*
 * Starts updates on a temporary folder and talks to them as a page would, through the requests for
 * reading and writing settings. One feed is registered for the whole file, and this has to happen
 * before the first start, because starting settles the feed and a later registration throws. Each
 * test then varies only the environment.
 */
import { readFile } from 'node:fs/promises'
import { join } from 'node:path'

import { expect, test, vi } from 'vitest'

import { hostWindow } from '#test/drivers/hostWindow.ts'
import { temporaryFolder } from '#test/drivers/temporaryFolder.ts'

import { startUpdates } from './startUpdates.ts'
import { registerUpdateFeed } from './updateFeed.ts'

registerUpdateFeed({ url: 'https://example.com/feed', page: 'https://example.com/page', key: '' })

/**
 * The channel "gamma" is unknown and reads as "stable". The text is on one line, unlike what a
 * save writes, so any save would show in it.
 */
const SETTINGS = '{"checkAutomatically": true, "channel": "gamma", "skippedVersion": "1.1"}'

async function pageWith(env: Record<string, string>) {
  const userData = await temporaryFolder({ 'update-settings.json': SETTINGS })
  const { begin } = startUpdates({
    name: 'Workbench',
    version: '1.0.0',
    userData,
    env,
    installation: { packaged: false, platform: 'linux', executable: '' },
    message: async () => 0,
    openAddress: async () => {},
    restart() {},
  })
  return { begin, page: hostWindow(), text: () => readFile(join(userData, 'update-settings.json'), 'utf8') }
}

test('pages change what they may of the settings', async () => {
  const { page, text } = await pageWith({})
  // "no" is not a boolean and pages have no say over the skipped version, so of these three only
  // the channel gets through.
  const patch = { checkAutomatically: 'no', channel: 'beta', skippedVersion: '' }
  const settings = { checkAutomatically: true, channel: 'beta', skippedVersion: '1.1' }
  await expect(page.ask('settings:writeUpdates', patch)).resolves.toEqual(settings)
  await expect(text()).resolves.toBe(`${JSON.stringify(settings, undefined, 2)}\n`)
})

test('where updates are ruled out, pages read them as off and change nothing', async () => {
  const { page, text } = await pageWith({ TOLMAR_NO_UPDATE: '1' })
  // The file still says true; the answer is overridden while the file stays as it is.
  const off = { checkAutomatically: false, channel: 'stable', skippedVersion: '1.1' }
  await expect(page.ask('settings:readUpdates')).resolves.toEqual(off)
  await expect(page.ask('settings:writeUpdates', { channel: 'beta' })).resolves.toEqual(off)
  await expect(text()).resolves.toBe(SETTINGS)
})

test('nobody is asked for new builds before there is a window to offer them in', async () => {
  const ask = vi.fn(() => Promise.reject(new Error('away')))
  vi.stubGlobal('fetch', ask)
  // The copy is not packaged, so without this variable begin would do nothing.
  const { begin, page } = await pageWith({ TOLMAR_UPDATE_CHECK: '1' })
  await page.ask('settings:readUpdates')
  expect(ask).not.toHaveBeenCalled()
  begin()
  // The check runs on after begin has returned, so its request has to be waited for.
  await vi.waitFor(() => expect(ask).toHaveBeenCalled())
})

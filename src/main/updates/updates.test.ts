/*
 * Runs the updates against a scripted person: titles of boxes, opened addresses and restarts go
 * into one list in the order they happen, and the tests compare that list. By default the source
 * is a release page that has 2.0.0 for a running 1.0.0; tests of the feed pass an installer in its
 * place. Settings are real ones in a temporary folder, so skipping a version and changing the
 * channel take their full path.
 */
import { expect, test, vi } from 'vitest'

import type { MessageBox } from '#desktop/runtime.ts'
import { temporaryFolder } from '#test/drivers/temporaryFolder.ts'

import type { Installer } from './installer.ts'
import { Updates, type UpdatesHost } from './updates.ts'
import { KeptUpdateSettings } from './updateSettings.ts'

const feed = { url: 'https://example.com/feed', page: 'https://example.com/page', key: '' }

/**
 * By default an installer that succeeds at everything and finds 2.0.0; a test replaces just the
 * part it is about.
 */
const installerOf = (own: Partial<Installer>): Installer => ({
  canInstall: true,
  check: async () => '2.0.0',
  download: async () => {},
  install: async () => {},
  ...own,
})

/** Updates of version 1.0.0 whose person presses these buttons, one for each box that shows. */
async function updatesWith(own: Partial<UpdatesHost>, ...pressed: readonly string[]) {
  const said: string[] = []
  const buttons = [...pressed]
  const settings = new KeptUpdateSettings(await temporaryFolder())
  const updates = new Updates({
    version: '1.0.0',
    installation: { packaged: true, platform: 'win32', executable: '' },
    settings,
    source: async () => ({ version: '2.0.0', pageUrl: '', downloadUrl: 'https://example.com/app' }),
    message: async (box: MessageBox) => {
      said.push(box.title ?? '')
      // Once the scripted presses are used up, a box gets its cancel button, or its first button
      // if it names none. A label that the box lacks gives -1, which counts as no choice.
      return box.buttons.indexOf(buttons.shift() ?? box.buttons[box.cancel ?? 0]!)
    },
    openAddress: async (address) => said.push(address),
    restart: () => said.push('restart'),
    ...own,
  })
  return { said, settings, updates }
}

test('a version once skipped is offered only to a person who asks', async () => {
  const { said, updates } = await updatesWith({}, 'Skip This Version', 'Download…')
  await updates.start()
  expect(said).toEqual(['Update available'])
  // The same version is found again, but the first answer has been kept in the settings.
  await updates.start()
  expect(said).toEqual(['Update available'])

  await updates.checkForUpdatesNow()
  expect(said).toEqual(['Update available', 'Update available', 'https://example.com/app'])
})

test('an offer left for later is made once more when the person quits', async () => {
  const { said, updates } = await updatesWith({}, 'Later', 'Later')
  await updates.start()
  await updates.beforeQuit()
  // The second quit goes through without a box, although the offer was left for later again.
  await updates.beforeQuit()
  expect(said).toEqual(['Update available', 'Update available'])
})

test.each([
  { finds: 'nothing', source: async () => undefined, says: 'Could not check for updates' },
  {
    finds: 'this very version',
    source: async () => ({ version: '1.0.0', pageUrl: '', downloadUrl: '' }),
    says: 'No update available',
  },
])('a check that finds $finds says so to a person who asked', async ({ source, says }) => {
  const { said, updates } = await updatesWith({ source })
  await updates.start()
  // The check that start makes finds the same, but nobody asked, so no box shows.
  expect(said).toEqual([])
  await updates.checkForUpdatesNow()
  expect(said).toEqual([says])
})

test('a build is downloaded at once and installed when the application has quit', async () => {
  const installed: boolean[] = []
  const installer = installerOf({ install: async (restart) => void installed.push(restart) })
  const { said, updates } = await updatesWith(
    { source: { feed, installer } },
    'Download and Install',
    'Restart Now',
  )
  // Nothing is downloaded yet, so this must not install anything.
  await updates.installOnQuit({ restarts: false })
  await updates.start()
  // The download is not part of what start waits for, so the boxes after the first come later.
  await vi.waitFor(() => expect(said).toEqual(['Update available', 'Update ready', 'restart']))
  // "Restart Now" only asks the host to restart; installing is left to installOnQuit.
  expect(installed).toEqual([])

  await updates.beforeQuit()
  await updates.installOnQuit({ restarts: true })
  // The person has already agreed to the restart, so beforeQuit adds no box to the three entries.
  expect(said).toHaveLength(3)
  expect(installed).toEqual([true])
})

test.each([
  {
    why: 'its download fails',
    installer: installerOf({ download: () => Promise.reject(new Error('no')) }),
    pressed: ['Download and Install', 'Download…'],
  },
  {
    why: 'it cannot be installed here',
    installer: installerOf({ canInstall: false }),
    pressed: ['Download…'],
  },
])('the download page is offered for a build where $why', async ({ installer, pressed }) => {
  const { said, updates } = await updatesWith({ source: { feed, installer } }, ...pressed)
  await updates.start()
  // Each press answers one offer. A failed download therefore shows two, the second of them for
  // the download page.
  await vi.waitFor(() => expect(said).toEqual([...pressed.map(() => 'Update available'), feed.page]))
})

test('prereleases are offered on the beta channel only, as soon as a person changes to it', async () => {
  const installer = installerOf({ check: async () => '2.0.0-beta.1' })
  const { said, settings, updates } = await updatesWith({ source: { feed, installer } })
  await updates.start()
  expect(said).toEqual([])

  // The check this sets off is not awaited by changeSettings, hence the wait for the box.
  await updates.changeSettings({ channel: 'beta' })
  await vi.waitFor(() => expect(said).toEqual(['Update available']))
  await expect(settings.read()).resolves.toEqual({ checkAutomatically: true, channel: 'beta' })
})

test('checks come back every six hours until the person turns them off', async () => {
  // Only the interval is faked, so reading and writing the settings go on as usual.
  vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval'] })
  let checks = 0
  const source = async () => {
    checks++
    return undefined
  }
  const { updates } = await updatesWith({ source })
  await updates.start()
  vi.advanceTimersByTime(6 * 3_600_000)
  await vi.waitFor(() => expect(checks).toBe(2))

  await updates.changeSettings({ checkAutomatically: false })
  // Sixty hours would bring ten more checks if the timer still ran. The count goes from 2 to 3
  // through the check that is asked for.
  vi.advanceTimersByTime(60 * 3_600_000)
  await updates.checkForUpdatesNow()
  expect(checks).toBe(3)
})

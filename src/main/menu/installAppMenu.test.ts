/*
 * Checks the menu bar by reading the plain item tree that installAppMenu hands to setMenu. The
 * installed helper keeps the newest bar and the commands sent; labels, menu and item read that bar
 * when they are called, so after a change they see the rebuilt menu. A click is made by calling an
 * item's click with a window from the test drivers.
 */
import { expect, test, vi } from 'vitest'

import type { MenuItem } from '#desktop/runtime.ts'
import type { AppCommand } from '#shared/appCommands/appCommand.ts'
import { acceleratorName } from '#shared/words/keyNames.ts'
import { t } from '#shared/words/translate.ts'
import { hostWindow } from '#test/drivers/hostWindow.ts'

import { type AppMenuOptions, installAppMenu } from './installAppMenu.ts'

function installed(own: Partial<AppMenuOptions> = {}) {
  let bar: readonly MenuItem[] = []
  const sent: AppCommand[] = []
  // The first bar is set before installAppMenu returns, so the helpers below find it filled.
  const change = installAppMenu(
    {
      setMenu: (next) => (bar = next),
      send: (command) => sent.push(command),
      say: (key) => t('en', key, { app: 'Atelier' }),
      keyNames: (keys) => acceleratorName(keys, false, 'de'),
      openHelp() {},
      openAddress() {},
      showAbout() {},
      quit() {},
      name: 'Atelier',
      platform: 'linux',
      development: false,
      ...own,
    },
    { recents: [], scope: false, picture: false },
  )
  const menu = (label: string) => bar.find((each) => each.label === label)?.submenu ?? []
  return {
    change,
    sent,
    labels: () => bar.map(({ label }) => label),
    menu,
    item: (path: string) => {
      const [top = '', ...rest] = path.split(' > ')
      // Goes down one label per step: "File > Save" starts from the items of File and looks for
      // Save among them. A label that is not found gives undefined, and the steps after it keep
      // that.
      return rest.reduce<MenuItem | undefined>(
        (item, label) => item?.submenu?.find((each) => each.label === label),
        { submenu: menu(top) },
      )
    },
  }
}

test.each([
  {
    platform: 'linux',
    bar: ['File', 'Edit', 'View', 'Go', 'Window', 'Help'],
    file: ['Preferences…', undefined, 'Quit Atelier'],
  },
  {
    platform: 'darwin',
    bar: ['Atelier', 'File', 'Edit', 'View', 'Go', 'Window', 'Help'],
    file: ['Connect an Agent…', undefined, 'Close Window'],
  },
])('the bar on $platform', ({ platform, bar, file }) => {
  const { labels, menu } = installed({ platform })
  expect(labels()).toEqual(bar)
  // A separator has no label, so it stands as undefined among the expected rows.
  expect(
    menu('File')
      .slice(-3)
      .map(({ label }) => label),
  ).toEqual(file)
})

test('keys are named as they are printed for the person', () => {
  const { item } = installed()
  // The key names are German because installed passes 'de' to acceleratorName, while the labels
  // are looked up in English.
  expect(item('File > Open Folder…')?.keys).toBe('Strg+Umschalt+O')
})

test('recent folders are listed as they change, and open again by their path', () => {
  const { change, item, sent } = installed()
  expect(item('File > Open Recent > No Recent Folders')?.enabled).toBe(false)
  change({ recents: [{ root: '/home/a/work', name: 'Works' }] })
  item('File > Open Recent > Works')?.click?.(hostWindow())
  expect(sent).toEqual([{ type: 'reopen', key: '/home/a/work' }])
})

test('what needs an open scope is disabled on a home screen', () => {
  const { change, item } = installed()
  const enabled = () =>
    ['File > Save', 'Edit > Delete', 'Edit > Select All', 'Edit > Undo', 'File > History…'].map(
      (path) => item(path)?.enabled,
    )
  // Undo and History stay enabled, since rowItem disables a row only for an unmet scope or picture
  // need.
  expect(enabled()).toEqual([false, false, false, true, true])
  change({ scope: true })
  expect(enabled()).toEqual([true, true, true, true, true])
})

test('the mark follows the theme that the page reports', () => {
  const { change, item, sent } = installed()
  change({ theme: 'light' })
  item('View > Dark')?.click?.(hostWindow())
  expect(sent).toEqual([{ type: 'theme', mode: 'dark' }])
  // The click only sends a command; the mark stays on Light until a change brings another theme.
  expect([item('View > Light')?.checked, item('View > Dark')?.checked]).toEqual([true, false])
})

test('the manual opens in the host, and updates are offered only where they are looked for', () => {
  const openHelp = vi.fn<() => void>()
  const { item, menu, sent } = installed({ openHelp })
  item('Help > User Manual')?.click?.(hostWindow())
  expect([openHelp.mock.calls.length, sent]).toEqual([1, []])
  // The product has no website yet.
  expect(menu('Help').map(({ label }) => label)).not.toContain('Website')
  expect(
    installed({ checkForUpdates() {} })
      .menu('Help')
      .at(-1)?.label,
  ).toBe('Check for Updates…')
})

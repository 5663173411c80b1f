import { expect, test } from 'vitest'

import type { WindowOptions } from '#desktop/runtime.ts'
import { hostWindow } from '#test/drivers/hostWindow.ts'

import { helpWindow } from './helpWindow.ts'

async function helped(...addresses: string[]) {
  const opened: WindowOptions[] = []
  const loaded: string[] = []
  const outside: string[] = []
  let address = ''
  const window = hostWindow({
    load: async (next) => void loaded.push((address = next)),
  })
  Object.defineProperty(window, 'address', { get: () => address })
  const help = helpWindow({
    open: async (options) => (opened.push(options), window),
    ground: () => '#ffffff',
    openAddress: (web) => outside.push(web),
    log: () => {},
  })
  for (const each of addresses) help.open(each)
  await new Promise(setImmediate)
  return { help, window, opened, loaded, outside }
}

test('there is one help window, which loads an address only when it differs', async () => {
  const { help, window, opened, loaded, outside } = await helped(
    'app://local/help/?lang=en',
    'app://local/help/?lang=en',
  )
  help.open('app://local/help/?lang=en')
  help.open('app://local/help/?lang=nl#boards')
  expect([opened.length, loaded]).toEqual([
    1,
    ['app://local/help/?lang=en', 'app://local/help/?lang=nl#boards'],
  ])
  window.emit('open', 'https://example.org/')
  expect(outside).toEqual(['https://example.org/'])
})

test.each(['app://local/help/secret.html', 'app://local/', 'https://local/help/', 'app://local/helpful/'])(
  '%s is no help address and opens nothing',
  async (address) => {
    const { opened } = await helped(address)
    expect(opened).toEqual([])
  },
)

test('the open help follows theme and language, and forgets the theme for the system’s', async () => {
  const { help, loaded } = await helped('app://local/help/?lang=en#boards')
  help.followTheme('dark')
  help.followTheme('dark')
  help.followLanguage('de')
  help.followTheme(undefined)
  expect(loaded.slice(1)).toEqual([
    'app://local/help/?lang=en&theme=dark#boards',
    'app://local/help/?lang=de&theme=dark#boards',
    'app://local/help/?lang=de#boards',
  ])
})

test('a closed help window opens anew', async () => {
  const { help, window, opened } = await helped('app://local/help/')
  window.destroy()
  help.followTheme('dark')
  help.open('app://local/help/')
  await new Promise(setImmediate)
  expect(opened).toHaveLength(2)
})

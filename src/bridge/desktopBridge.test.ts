import { expect, test } from 'vitest'

import type { Link } from '#desktop/messages.ts'

import { desktopBridge } from './desktopBridge.ts'

function bridged() {
  const sent: unknown[][] = []
  const listeners = new Set<{ channel: string; listener: (...args: unknown[]) => void }>()
  const link: Link = {
    platform: 'linux',
    versions: { host: '1', engine: '2' },
    request: (...message) => Promise.resolve(sent.push(['request', ...message])),
    notice: (...message) => void sent.push(['notice', ...message]),
    subscribe(channel, listener) {
      const added = { channel, listener }
      listeners.add(added)
      return () => void listeners.delete(added)
    },
  }
  return {
    sent,
    tell: (channel: string, ...args: unknown[]) =>
      listeners.forEach((each) => each.channel === channel && each.listener(...args)),
    desktop: desktopBridge(link),
  }
}

test('members reach the host under the name of their family, as requests or notices', async () => {
  const { desktop, sent } = bridged()
  await desktop.files.move('/work', 'a', 'b')
  desktop.commands.reportUnsaved('refused', 2)
  desktop.commands.on(() => {})
  expect(sent).toEqual([
    ['request', 'files:move', '/work', 'a', 'b'],
    ['notice', 'commands:reportUnsaved', 'refused', 2],
    ['notice', 'commands:listening'],
  ])
})

test('every listener hears each change in order, until it is removed', () => {
  const { desktop, tell } = bridged()
  const heard: string[] = []
  const remove = desktop.files.onChanged(({ path }) => heard.push(`first ${path}`))
  desktop.files.onChanged(({ path }) => heard.push(`second ${path}`))
  tell('files:changed', [
    { root: '/work', path: 'a' },
    { root: '/work', path: 'b' },
  ])
  remove()
  tell('files:changed', [{ root: '/work', path: 'c' }])
  expect(heard).toEqual(['first a', 'first b', 'second a', 'second b', 'second c'])
})

test.each([
  { offers: { picture: true }, picture: true },
  { offers: { picture: 'yes' }, picture: false },
  { offers: undefined, picture: false },
])('a page that offers $offers is said to offer a picture: $picture', ({ offers, picture }) => {
  const { desktop, sent } = bridged()
  desktop.commands.reportScopeOpen(true, offers as { picture: boolean })
  expect(sent).toEqual([['notice', 'commands:reportScopeOpen', true, picture]])
})

test('only channels of hooks leave through invokeHook', async () => {
  const { desktop, sent } = bridged()
  await desktop.invokeHook('hook:hosted:hello', { origin: 'https://a.example' })
  await expect(desktop.invokeHook('files:read', '/etc')).rejects.toThrow('files:read')
  expect(sent).toEqual([['request', 'hook:hosted:hello', { origin: 'https://a.example' }]])
})

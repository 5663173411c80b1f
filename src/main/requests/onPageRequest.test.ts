/*
 * Checks who is answered on a channel, and that handlers reach the door whether they are
 * registered before or after it opens. Handlers and door are module state in onPageRequest.ts, so
 * the channel of the first test is still registered in the second.
 */
import { expect, test } from 'vitest'

import { hostWindow } from '#test/drivers/hostWindow.ts'

import { answerPage, onPageRequest, openDoor } from './onPageRequest.ts'

test("only a living application window on the application's own address is answered", async () => {
  onPageRequest('window:isFullScreen', () => true)
  const page = hostWindow()
  await expect(page.ask('window:isFullScreen')).resolves.toBe(true)

  const elsewhere = hostWindow({ address: 'https://app.local/' })
  await expect(elsewhere.ask('window:isFullScreen')).rejects.toThrow('own pages only')
  // Windows are looked up in a Set by identity, so a copy of an admitted window is refused.
  await expect(answerPage({ ...page }, 'window:isFullScreen')).rejects.toThrow('own pages only')
  page.destroy()
  await expect(page.ask('window:isFullScreen')).rejects.toThrow('own pages only')
})

test('the door covers what is registered before and after it opens', () => {
  const listened: string[] = []
  onPageRequest('files:list', () => undefined)
  openDoor({ handle: (channel) => void listened.push(channel) })
  onPageRequest('files:read', () => undefined)
  expect(listened).toEqual(expect.arrayContaining(['files:list', 'files:read']))
})

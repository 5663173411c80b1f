import { mkdir } from 'node:fs/promises'
import { join } from 'node:path'

import type { Page } from 'playwright-core'
import { afterAll, beforeAll, beforeEach, expect, test, vi } from 'vitest'

import { type HeadlessRuntime, openHeadless } from '#test/drivers/headless.ts'
import { readPdf } from '#test/drivers/pdfText.ts'

import { findChromium } from '../../tools/chromium.js'
import type { AppWindow, MenuItem, MessageBox } from './runtime.ts'

const clicked = vi.fn<(label: string) => void>()
const item = (label: string, more?: MenuItem): MenuItem => ({ label, click: () => clicked(label), ...more })
const MENU: MenuItem[] = [
  {
    label: 'File',
    submenu: [
      item('Open', { accelerator: 'CmdOrCtrl+O' }),
      { type: 'separator' },
      item('Save', { accelerator: 'CmdOrCtrl+S', enabled: false }),
      { label: 'Recent', submenu: [item('Harbour')] },
    ],
  },
  {
    label: 'View',
    submenu: [
      item('Larger', { accelerator: 'CmdOrCtrl+Plus' }),
      item('Also larger', { accelerator: 'CmdOrCtrl+=', visible: false }),
      item('Copy', { accelerator: 'CmdOrCtrl+C' }),
    ],
  },
]
const PAGE = `<style>html { background: #0c151d }</style>
  <input id="field" value="text"><iframe src="http://drawing.localhost/"></iframe>
  <script>keys = []; addEventListener('keydown', ({ key }) => keys.push(key), true)</script>`

let app: HeadlessRuntime
let window: AppWindow
let page: Page
beforeAll(async () => {
  app = await openHeadless({ program: findChromium() })
  const headers = { 'content-type': 'text/html' }
  app.runtime.serve('drawing', () => new Response('<!doctype html><input>', { headers }))
  app.runtime.setMenu(MENU)
  ;({ window, page } = await app.open(PAGE))
})
afterAll(() => app.close())
beforeEach(async () => {
  clicked.mockClear()
  await page.focus('#field')
  await page.evaluate('keys = []')
})

async function press(...keys: string[]) {
  for (const key of keys) await page.keyboard.press(key)
}

/** What a screen reader is told of, closed roots included. */
async function spoken(): Promise<string[]> {
  const session = await page.context().newCDPSession(page)
  const { nodes } = await session.send('Accessibility.getFullAXTree')
  await session.detach()
  return nodes.map(({ role, name }) => `${role?.value} ${name?.value ?? ''}`)
}

test.each([
  { chord: 'Control+o', does: 'Open', pageHears: ['Control'] },
  { chord: 'Control+=', does: 'Also larger', pageHears: ['Control'] },
  { chord: 'Control+Shift++', does: 'Larger', pageHears: ['Control', 'Shift'] },
  { chord: 'Control+s', does: undefined, pageHears: ['Control', 's'] },
  { chord: 'Control+c', does: undefined, pageHears: ['Control', 'c'] },
  { chord: 'Shift+F10', does: undefined, pageHears: ['Shift', 'F10'] },
])('$chord does $does', async ({ chord, does, pageHears }) => {
  await press(chord)
  expect(await page.evaluate('keys')).toEqual(pageHears)
  await vi.waitFor(() => expect(clicked.mock.calls.flat()).toEqual(does === undefined ? [] : [does]))
})

test('an accelerator works from within a frame of another origin', async () => {
  await page.frameLocator('iframe').locator('input').focus()
  await press('Control+o')
  await vi.waitFor(() => expect(clicked).toHaveBeenCalledExactlyOnceWith('Open'))
})

test('the menus are walked by keyboard, unseen by the page, and give the focus back', async () => {
  await press('F10', 'ArrowDown')
  expect(await spoken()).toEqual(
    expect.arrayContaining([
      'menubar Menu bar',
      'menuitem File',
      'menu File',
      'menuitem Open',
      'menuitem Save',
    ]),
  )
  // Save is refused, so the next row is the last one.
  await press('ArrowDown', 'ArrowRight', 'Enter')
  await vi.waitFor(() => expect(clicked).toHaveBeenCalledExactlyOnceWith('Harbour'))
  expect(await page.evaluate('[keys, document.activeElement.id]')).toEqual([[], 'field'])
})

test('the menus are opened by mouse without taking the focus', async () => {
  await page.mouse.click(30, 14)
  await page.mouse.click(40, 45)
  await vi.waitFor(() => expect(clicked).toHaveBeenCalledExactlyOnceWith('Open'))
  expect(await page.evaluate('document.activeElement.id')).toBe('field')

  // The pointer has unfolded it on its way, and the press leaves it so.
  await page.mouse.click(30, 14)
  await page.mouse.move(40, 110)
  await page.mouse.click(40, 112)
  expect(await spoken()).toContain('menuitem Harbour')
  await press('Escape', 'Escape')

  // After Escape the next press is the page's again.
  await page.mouse.click(30, 14)
  await press('Escape')
  await page.evaluate("addEventListener('click', () => keys.push('pressed'), { once: true })")
  await page.mouse.click(300, 300)
  expect(await page.evaluate('keys')).toEqual(['pressed'])
})

test('the menus stay off paper', async () => {
  const printed = readPdf(Buffer.from(await window.printToPdf()))
  expect([printed.canSay('text'), printed.canSay('File')]).toEqual([true, false])
})

test('menus and boxes are dark or light as the page is', async () => {
  const scheme = () =>
    page.evaluate(() => document.querySelector<HTMLElement>('desktop-shell')?.style.colorScheme)
  expect(await scheme()).toBe('dark')
  await page.evaluate(() => (document.documentElement.style.background = 'white'))
  await vi.waitFor(async () => expect(await scheme()).toBe('light'))
})

const BOX: MessageBox = {
  type: 'warning',
  message: 'Unsaved',
  buttons: ['Close', 'Stay', 'Help'],
  default: 1,
  cancel: 2,
}

test.each([
  { keys: ['Enter'], answer: 1 },
  { keys: ['Escape'], answer: 2 },
  { keys: ['Shift+Tab', 'Enter'], answer: 0 },
])('$keys answer a box with $answer', async ({ keys, answer }) => {
  const answered = window.message(BOX)
  await vi.waitFor(async () => expect(await spoken()).toContain('alertdialog Unsaved'))
  // A script of the page can neither press for the person nor hear what is pressed.
  await page.evaluate(() => {
    const host = document.querySelector('desktop-shell')
    for (const key of ['Enter', 'Escape'])
      host?.dispatchEvent(new KeyboardEvent('keydown', { key, bubbles: true }))
  })
  await page.evaluate('keys = []')
  await press('Control+o', ...keys)
  expect(await answered).toBe(answer)
  expect(await page.evaluate('keys')).toEqual([])
  expect(clicked).not.toHaveBeenCalled()
})

test('a box can be withdrawn, and tells when its check box changes', async () => {
  const withdrawal = new AbortController()
  const changed = vi.fn<(checked: boolean) => void>()
  const answered = window.message(
    { ...BOX, checkbox: { label: 'Always', checked: true, changed } },
    withdrawal.signal,
  )
  await vi.waitFor(async () => expect(await spoken()).toContain('checkbox Always'))
  await press('Shift+Tab', 'Shift+Tab', 'Shift+Tab', 'Space')
  await vi.waitFor(() => expect(changed).toHaveBeenCalledExactlyOnceWith(false))
  withdrawal.abort()
  expect(await answered).toBe(2)
  await vi.waitFor(async () => expect(await spoken()).not.toContain('alertdialog Unsaved'))
})

test('a box that waits is shown again by the next page', async () => {
  const answered = window.message(BOX)
  await window.reload()
  await vi.waitFor(async () => expect(await spoken()).toContain('alertdialog Unsaved'))
  await press('Enter')
  expect(await answered).toBe(1)
})

test('a folder is made and chosen by keyboard', async () => {
  const chosen = window.chooseFolder({ title: 'Open a folder', folder: app.userData })
  await vi.waitFor(async () => expect(await spoken()).toContain('button engine'))
  await press('Shift+Tab', 'Shift+Tab', 'Shift+Tab', 'Enter')
  await page.keyboard.type('Plans')
  await press('Enter')
  await vi.waitFor(async () => expect(await spoken()).toContain('StaticText No folders here.'))
  await press('Enter')
  expect(await chosen).toBe(join(app.userData, 'Plans'))
})

test('a file is saved under the name that is typed, or not at all', async () => {
  const options = { title: 'Save', name: 'Board.pdf', folder: app.userData }
  const saved = window.chooseSave(options)
  await vi.waitFor(async () => expect(await spoken()).toContain('button engine'))
  // The name is selected up to its ending.
  await page.keyboard.type('Harbour')
  await press('Enter')
  expect(await saved).toBe(join(app.userData, 'Harbour.pdf'))

  const cancelled = window.chooseSave(options)
  await vi.waitFor(async () => expect(await spoken()).toContain('button engine'))
  await press('Escape')
  expect(await cancelled).toBeUndefined()
})

test('a file is saved in the folder that stands there, also when nobody has gone to it yet', async () => {
  await mkdir(join(app.userData, 'Typed'))
  const saved = window.chooseSave({ title: 'Save', name: 'Board.pdf', folder: app.userData })
  await vi.waitFor(async () => expect(await spoken()).toContain('button engine'))
  await press('Tab', 'End')
  await page.keyboard.type('/Typed')
  await press('Shift+Tab', 'Enter')
  expect(await saved).toBe(join(app.userData, 'Typed/Board.pdf'))
})

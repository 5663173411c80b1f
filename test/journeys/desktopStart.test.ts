import { readFile } from 'node:fs/promises'
import { join } from 'node:path'

import { expect, test, vi } from 'vitest'

import { DesktopFolderGit } from '#renderer/storage/folder/git/desktopFolderGit.ts'
import { IpcDirectoryHandle } from '#renderer/storage/folder/handles/hostDirectoryHandle.ts'

import { desktopFolder } from '../drivers/desktopFolder.ts'
import { newLandscape } from '../drivers/newLandscape.ts'
import { openDesktop } from '../drivers/openDesktop.ts'
import { folderMemory, openedFolder } from '../drivers/openedFolder.ts'
import { temporaryGitFolder } from '../drivers/temporaryGitFolder.ts'

test('the desktop keeps an organisation in a chosen folder, and opens it again at the next start', async () => {
  const { root, run } = await temporaryGitFolder({ 'notes.txt': 'mine' })
  const { window, page, quit } = await openDesktop()
  vi.spyOn(window, 'chooseFolder').mockResolvedValue(root)
  await page.getByRole('button', { name: 'Choose a folder' }).click()
  await page.getByRole('textbox').fill('Northwind')
  await page.keyboard.press('Enter')
  await page.getByRole('heading', { level: 1, name: 'Northwind' }).waitFor()
  expect(JSON.parse(await readFile(join(root, 'scope.json'), 'utf8'))).toMatchObject({ name: 'Northwind' })

  await newLandscape(page)
  await page.getByRole('button', { name: 'Add an element' }).click()
  await page.keyboard.type('Billing')
  await page.keyboard.press('Enter')
  const card = page.locator('.react-flow__node')
  await card.waitFor()
  window.send('commands:command', { type: 'undo' })
  await card.waitFor({ state: 'detached' })
  window.send('commands:command', { type: 'redo' })
  await card.waitFor()
  // Writing fills the window, but for the menu bar that lies over its upper edge.
  await card.click()
  await page.getByRole('button', { name: 'Open documentation' }).click()
  await page.getByRole('button', { name: 'Write', exact: true }).click()
  await page.getByRole('dialog').getByRole('button', { name: 'Cancel' }).click()
  // By key: the pointer rests where a button of the bar is now, whose tip soon lies over the tab.
  await page.getByRole('tab', { name: 'New landscape' }).press('Enter')
  await page.evaluate(() => location.reload())
  await expect.poll(() => card.allInnerTexts().catch(() => [])).toEqual(['Billing'])

  const next = await openDesktop(await quit())
  await next.page.getByRole('heading', { level: 1, name: 'Northwind' }).waitFor()

  const { files, history } = await desktopFolder(root)
  const folder = new IpcDirectoryHandle(files, root, 'work')
  const { repositories } = openedFolder(folder, folderMemory(), new DesktopFolderGit(history, root))
  await repositories.history.record({ subject: 'Named' })
  const { id } = (await repositories.scopes.tree()).root
  expect(run('log', '-1', '--format=%B')).toBe(`Named\n\nBrackwyn-Scope: ${id} .`)
  expect(run('show', 'HEAD:model.json')).toContain('Billing')
  expect(run('status', '--porcelain')).toBe('')
})

test('a desktop page follows the commands of its menu, and begins as it was left', async () => {
  const { window, page, theme } = await openDesktop()
  await page.getByRole('button', { name: 'Choose a folder' }).waitFor()
  window.send('commands:command', { type: 'theme', mode: 'dark' })
  await expect.poll(() => theme.ground).toBe('#0c151d')
  const ground = () => page.evaluate(() => getComputedStyle(document.body).backgroundColor)
  await expect.poll(ground).toBe('rgb(12, 21, 29)')
  await page.evaluate(() => location.reload())
  const begunOn = () => page.evaluate(() => document.documentElement.dataset['ground']).catch(() => undefined)
  await expect.poll(begunOn).toBe('dark')
})

import { readdir, readFile, rename, writeFile } from 'node:fs/promises'
import { join } from 'node:path'

import { expect, test, vi } from 'vitest'

import { scopeFiles } from '#renderer/storage/folderFormat/scopeFiles.ts'

import { openDesktop } from '../drivers/openDesktop.ts'
import type { OpenDesktop } from '../drivers/startDesktop.ts'
import { temporaryFolder } from '../drivers/temporaryFolder.ts'
import { temporaryGitFolder } from '../drivers/temporaryGitFolder.ts'

const json = (held: object) => JSON.stringify(held, null, 2)
const header = (id: string, name: string, diagrams: readonly string[] = []) =>
  json({ activeDiagramId: diagrams[0] ?? '', diagrams, id, name, type: 'brackwyn-architecture', version: 19 })

/** The application on the desktop over a folder that holds one scope with a board. */
async function openFolderOfWork(): Promise<Pick<OpenDesktop, 'page' | 'quit'> & { readonly root: string }> {
  const root = join(await temporaryFolder(), 'work')
  const files = {
    'sales/scope.json': header('sales-1', 'Sales', ['board']),
    'sales/model.json': json({
      elements: [{ id: 'crm', kind: 'application', lifecycle: 'live', name: 'CRM' }],
      relations: [],
    }),
    'sales/diagrams/board.json': json({
      id: 'board',
      kind: 'layer7',
      members: [{ id: 'crm', zone: 'landscape' }],
      name: 'Landscape',
    }),
    'sales/diagrams/board.geometry.json': json({ nodes: [{ id: 'crm', x: 300, y: 300 }] }),
  }
  const made = await temporaryFolder(files)
  await rename(made, root)
  const { window, page, quit } = await openDesktop()
  vi.spyOn(window, 'chooseFolder').mockResolvedValue(root)
  await page.getByRole('button', { name: 'Choose a folder' }).click()
  await page.getByRole('treeitem', { name: 'Sales' }).waitFor()
  return { page, root, quit }
}

test('the home of a folder that is away invites nobody to begin, and shows the scopes once it is back', async () => {
  const { page, root } = await openFolderOfWork()
  await rename(root, `${root}-away`)
  await page.getByText('The scopes could not be listed').waitFor()
  await page.waitForTimeout(1500)
  expect(await page.getByRole('textbox', { name: 'Name this organisation' }).count()).toBe(0)
  await rename(`${root}-away`, root)
  await page.getByRole('treeitem', { name: 'Sales' }).waitFor()
})

test('a start that does not find the folder of last time names it', async () => {
  const { root, quit } = await openFolderOfWork()
  const left = await quit()
  await rename(root, `${root}-away`)
  const { window, page } = await openDesktop(left)
  const named = page.getByRole('status').filter({ hasText: 'You last worked in the folder “work”' })
  await named.waitFor()

  await rename(`${root}-away`, root)
  vi.spyOn(window, 'chooseFolder').mockResolvedValue(root)
  await named.getByRole('button', { name: 'Choose a folder' }).click()
  await page.getByRole('treeitem', { name: 'Sales' }).waitFor()
  expect(await named.count()).toBe(0)
})

test('whoever takes over a version with the marks of a merge is told that it does not read, until it does', async () => {
  const { page, root } = await openFolderOfWork()
  await page.goto(new URL('#/sales/-/board/board', page.url()).href)
  await page.locator('.react-flow__node').waitFor()
  const model = join(root, 'sales/model.json')
  const whole = await readFile(model, 'utf8')
  const take = page.getByRole('button', { name: 'Take the other version' })
  await writeFile(
    model,
    whole.replace('"name": "CRM"', '<<<<<<< HEAD\n"name": "A"\n=======\n"name": "B"\n>>>>>>> them'),
  )
  await take.click()
  const told = page.getByText('Some files of this scope cannot be read')
  await told.waitFor()
  expect(await page.getByRole('button', { name: 'Add', exact: true }).count()).toBe(0)

  await writeFile(model, whole)
  await take.click()
  await page.getByRole('button', { name: 'Add', exact: true }).waitFor()
  expect(await told.count()).toBe(0)
})

test('a decision that a merge left half done is named, and does not just vanish', async () => {
  const decision = (number: number, title: string) =>
    ({
      id: `adr-${number}`,
      number,
      title,
      status: 'proposed',
      date: '2026-01-01',
      body: '',
      signers: [],
    }) as const
  const model = {
    name: 'Acme',
    elements: [],
    relations: [],
    diagrams: [],
    decisions: [decision(1, 'Use events'), decision(2, 'Buy a CRM')],
  }
  const files = scopeFiles({ path: '', model, activeDiagramId: '', logoLibrary: [] })
  const { root } = await temporaryGitFolder(Object.fromEntries(files.map(({ path, text }) => [path, text!])))
  const torn = join(root, 'decisions/0002-buy-a-crm.md')
  const sides = '<<<<<<< HEAD\nstatus: reviewing\n=======\nstatus: rejected\n>>>>>>> theirs\n'
  await writeFile(torn, (await readFile(torn, 'utf8')).replace('status: proposed\n', sides))

  const { window, page } = await openDesktop()
  vi.spyOn(window, 'chooseFolder').mockResolvedValue(root)
  await page.getByRole('button', { name: 'Choose a folder' }).click()
  await page.getByRole('button', { name: 'Decisions', exact: true }).first().click()
  await page.getByText('Use events').first().waitFor()
  await page.getByText('decisions/0002-buy-a-crm.md').waitFor()

  // Its number is taken, and all else can be changed.
  await page.getByRole('button', { name: 'New decision' }).click()
  await page.getByRole('textbox', { name: 'Title' }).fill('Sell by post')
  await page.keyboard.press('Enter')
  await page.getByRole('button', { name: 'Save' }).click()
  await expect.poll(() => readdir(join(root, 'decisions'))).toContain('0003-sell-by-post.md')
})

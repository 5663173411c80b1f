import { readdir, readFile } from 'node:fs/promises'
import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import { join } from 'node:path'
import { pathToFileURL } from 'node:url'
import { deflateRawSync } from 'node:zlib'

import type { Page } from 'playwright-core'
import { expect, onTestFinished, test, vi } from 'vitest'

import type { AppWindow } from '#desktop/runtime.ts'
import { drawnShapes } from '#renderer/model/drawings/drawingLinks.ts'
import { EMPTY_DRAWING_XML } from '#renderer/model/drawings/savedDrawing.ts'
import { contentAddressOf } from '#renderer/model/pictures/contentAddress.ts'
import { drawingPictureFile } from '#renderer/storage/folderFormat/diagrams/pictureFiles.ts'

import { connectedAgent, letAgentsIn } from '../drivers/agentOverHttp.ts'
import { launchBrowser } from '../drivers/browser.ts'
import { newLandscape } from '../drivers/newLandscape.ts'
import { openDesktop } from '../drivers/openDesktop.ts'
import { readPdf } from '../drivers/pdfText.ts'
import { temporaryFolder } from '../drivers/temporaryFolder.ts'
import { temporaryGitFolder } from '../drivers/temporaryGitFolder.ts'

test('a shape is drawn by hand, stands for an element, and is found again at the next start', async () => {
  const { root } = await temporaryGitFolder({ 'notes.txt': 'mine' })
  const { window, page } = await openDesktop()
  vi.spyOn(window, 'chooseFolder').mockResolvedValue(root)
  const press = (name: string) => page.getByRole('button', { name, exact: true }).click()
  await press('Choose a folder')
  await page.getByRole('textbox').fill('Northwind')
  await page.keyboard.press('Enter')
  await newLandscape(page)
  await press('Add an element')
  await page.keyboard.type('Billing')
  await page.keyboard.press('Enter')
  await page.locator('.react-flow__node').waitFor()
  const kept = () =>
    page
      .getByText(/^Saved \d/)
      .first()
      .waitFor()
  await kept()

  await press('New view')
  await page.getByRole('button', { name: /^Drawing/ }).click()
  await page.getByRole('textbox', { name: 'Name of the drawing' }).fill('Order flow')
  await press('Create drawing')
  await kept()
  await press('Start drawing')
  const editor = page.frameLocator('iframe')
  await editor.locator('.geSidebar .geItem').first().click()
  const strip = page.getByRole('group', { name: 'The selected shape' })
  await strip.getByText('Stands for Billing').waitFor()
  await press('Unlink')
  await strip.getByText('Stands for no element').waitFor()
  await press('Choose an element')
  await page.getByRole('option', { name: /Billing/ }).click()
  await press('Let it stand for Billing')
  await strip.getByText('Stands for Billing').waitFor()

  // Words that are still being typed are saved with the rest.
  await editor.locator('.geDiagramContainer').getByText('Billing', { exact: true }).dblclick()
  await page.keyboard.type('Billing desk')
  // It is shown, and a moment later spoken.
  await page.getByText('Not saved yet').first().waitFor()
  await press('Done')
  await press('Save and leave')
  await page.getByRole('button', { name: '1 link, one needs a look' }).waitFor()
  const shape = page.getByRole('button', { name: 'Read about Billing' })
  await shape.waitFor()
  await kept()
  await page.evaluate(() => location.reload())
  await shape.click()
  await page.getByRole('complementary', { name: 'Billing' }).waitFor()
  await expect.poll(() => page.getByRole('img', { name: 'Order flow' }).count()).toBe(1)

  // It is read by its first page, whichever one is open when it is saved.
  await press('Edit')
  await editor.getByTitle('Insert Page').click()
  await press('Done')
  await press('Save and leave')
  await page.getByText('Of its 2 pages the first is shown.').waitFor()
  await kept()

  const folder = await temporaryFolder()
  vi.spyOn(window, 'chooseSave').mockImplementation(async ({ name }) => join(folder, name!))
  const taken = async (way: string, file: string) => {
    await press('Export')
    await page.getByRole('menuitem', { name: way }).click()
    return vi.waitFor(() => readFile(join(folder, file)), 60_000)
  }
  const png = await taken('PNG', 'order-flow.png')
  // A box as the editor first draws it, twice as fine as the screen.
  expect([png.readUInt32BE(16), png.readUInt32BE(20)]).toEqual([322, 122])
  const pdf = readPdf(await taken('Print', 'order-flow.pdf'))
  expect(pdf.pages).toEqual([[297, 210]])
  expect(pdf.canSay('Billing')).toBe(true)
})

test('what an agent draws while a person draws too stands beside it', async () => {
  const userData = await temporaryFolder()
  const token = await letAgentsIn(userData)
  const root = await temporaryFolder({
    ...ONE_APPLICATION,
    'diagrams/flow.json': '{"id": "flow", "kind": "drawing", "name": "Order flow"}',
  })
  const { window, page } = await openDesktop(userData)
  const editor = await drawingEditor(window, page, root, 'flow')
  await editor.locator('.geSidebar .geItem').first().click()
  await page.getByText('Not saved yet').first().waitFor()

  const agent = await connectedAgent({ userData, token }, onTestFinished)
  const theirs =
    '<mxCell id="2" value="By the agent" vertex="1" parent="1"><mxGeometry as="geometry"/></mxCell>'
  const xml = EMPTY_DRAWING_XML.replace('</root>', `${theirs}</root>`)
  const answer = await agent.callTool({ name: 'diagram.update', arguments: { id: 'flow', xml } })
  expect(answer.isError).toBeFalsy()
  await page.getByText('Someone else changed this drawing').waitFor()
  // A window that closes saves the drawing first.
  window.close()
  const drawn = async () =>
    drawnShapes(await readFile(join(root, 'diagrams/flow.drawio'), 'utf8')).map(({ label }) => label)
  await expect.poll(drawn).toEqual(['Billing', 'By the agent'])
})

test('what a person draws on stays theirs while an agent changes it or takes it out', async () => {
  const userData = await temporaryFolder()
  const token = await letAgentsIn(userData)
  const shape = (id: string, name: string, y: number) =>
    `<mxCell id="${id}" value="${name}" vertex="1" parent="1"><mxGeometry y="${y}" width="120" height="60" as="geometry"/></mxCell>`
  const drawing = (...shapes: string[]) => EMPTY_DRAWING_XML.replace('</root>', `${shapes.join('')}</root>`)
  const root = await temporaryFolder({
    ...ONE_APPLICATION,
    'diagrams/flow.json': '{"id": "flow", "kind": "drawing", "name": "Order flow"}',
    'diagrams/flow.drawio': drawing(shape('2', 'Order', 0), shape('3', 'Bill', 200), shape('4', 'Send', 400)),
  })
  const { window, page } = await openDesktop(userData)
  const editor = await drawingEditor(window, page, root, 'flow')
  for (const name of ['Order', 'Bill']) {
    await editor.locator('.geDiagramContainer').getByText(name, { exact: true }).dblclick()
    await page.keyboard.type(`${name} by hand`)
    await page.keyboard.press('Escape')
  }

  const agent = await connectedAgent({ userData, token }, onTestFinished)
  // A shape with a link keeps its words in another form.
  const linked = `<UserObject id="2" label="Order by agent" link="element:billing"><mxCell vertex="1" parent="1"><mxGeometry width="120" height="60" as="geometry"/></mxCell></UserObject>`
  const xml = drawing(linked, shape('4', 'Send by agent', 400))
  const answer = await agent.callTool({ name: 'diagram.update', arguments: { id: 'flow', xml } })
  expect(answer.isError).toBeFalsy()
  await page.getByText('Someone else changed this while you were writing').waitFor()
  await saved(page)
  const drawn = drawnShapes(await readFile(join(root, 'diagrams/flow.drawio'), 'utf8'))
  expect(drawn.map(({ label }) => label).toSorted()).toEqual([
    'Bill by hand',
    'Order by hand',
    'Send by agent',
  ])
})

test("a stranger's drawing is drawn on, and nothing in it runs, opens a window or asks for anything", async () => {
  const asked: unknown[] = []
  const elsewhere = createServer(({ url }, answer) => {
    asked.push(url)
    answer.end()
  })
  await new Promise<void>((listening) => elsewhere.listen(0, '127.0.0.1', listening))
  onTestFinished(() => void elsewhere.close())
  const away = `http://127.0.0.1:${(elsewhere.address() as AddressInfo).port}`
  const root = await temporaryFolder({
    ...ONE_APPLICATION,
    'diagrams/theirs.json': '{"id": "theirs", "kind": "drawing", "name": "Theirs"}',
    'diagrams/theirs.drawio': hostileDrawing(away),
  })
  const { window, page } = await openDesktop()
  window.on('open', (address) => asked.push(address))
  const editor = await drawingEditor(window, page, root, 'theirs')
  await editor.getByText('Theirs').waitFor()
  await editor.locator('.geSidebar .geItem').first().click()
  await page.getByText('Not saved yet').first().waitFor()
  await saved(page)
  expect(await readFile(join(root, 'diagrams/theirs.drawio'), 'utf8')).toContain('Theirs')
  expect(await editor.locator('body').evaluate(() => 'ran' in globalThis)).toBe(false)
  expect(asked).toEqual([])

  // Its picture neither, in a program that would let it.
  const [picture] = await readdir(join(root, 'images/.drawings'))
  const browser = await launchBrowser()
  onTestFinished(() => browser.close())
  const viewer = await browser.newPage()
  await viewer.goto(pathToFileURL(join(root, 'images/.drawings', picture!)).href)
  await viewer.getByText('Source').first().waitFor()
  expect(await viewer.evaluate(() => 'ran' in globalThis)).toBe(false)
  expect(asked).toEqual([])

  // A link that the person presses leads out by way of the page.
  await page.evaluate(
    () => void Object.assign(globalThis, { open: (address: string) => (document.title = address) }),
  )
  await editor.getByText('Source', { exact: true }).click()
  await editor.getByRole('link', { name: away }).click()
  await expect.poll(() => page.title()).toBe(`${away}/pressed`)
})

test('a picture that a stranger put in place of a drawing runs nothing and asks for nothing as a file', async () => {
  const link = '<a xlink:href="https://example.org/pressed"><text y="20">Source</text></a>'
  const picture = `<?xml-stylesheet href="https://example.org/sheet"?>
    <svg xmlns="http://www.w3.org/2000/svg" xmlns:xlink="http://www.w3.org/1999/xlink" xmlns:x="http://www.w3.org/1999/xlink" content="C:\\a" onload="alert(1)">
      <script>alert(1)</script><a x:href="javascript:alert(1)">${link}</a><image x:href="https://example.org/picture"/>
      <foreignObject><br xmlns="http://www.w3.org/1999/xhtml" style="background: url(https://example.org/ground)"/></foreignObject>
    </svg>`
  const address = await contentAddressOf(new TextEncoder().encode(picture))
  const root = await temporaryFolder({
    ...ONE_APPLICATION,
    'diagrams/theirs.json': `{"id": "theirs", "kind": "drawing", "name": "Theirs", "picture": "${address}"}`,
    [`images/${drawingPictureFile(address)}`]: picture,
  })
  const { window, page } = await openDesktop()
  await openedFolder(window, page, root)
  await page.evaluate(() => void (location.hash = '#/-/drawing/theirs'))
  const file = join(await temporaryFolder(), 'theirs.svg')
  vi.spyOn(window, 'chooseSave').mockResolvedValue(file)
  await page.getByRole('button', { name: 'Export' }).click()
  await page.getByRole('menuitem', { name: 'SVG' }).click()
  const svg = await vi.waitFor(() => readFile(file, 'utf8'), 60_000)
  expect(svg).toContain(link)
  expect(svg).toContain('content="C:\\a"')
  expect(svg.replace(link, '')).not.toMatch(/alert|example/)
})

test('a drawing that another program packed is not called empty, and shows once it is saved here', async () => {
  const box =
    '<mxCell id="2" value="Theirs" vertex="1" parent="1"><mxGeometry width="90" height="40" as="geometry"/></mxCell>'
  const model = EMPTY_DRAWING_XML.replace('</root>', `${box}</root>`)
  const packed = deflateRawSync(encodeURIComponent(model)).toString('base64')
  const root = await temporaryFolder({
    ...ONE_APPLICATION,
    'diagrams/theirs.json': '{"id": "theirs", "kind": "drawing", "name": "Theirs"}',
    'diagrams/theirs.drawio': `<mxfile><diagram id="p" name="Page-1">${packed}</diagram></mxfile>`,
  })
  const { window, page } = await openDesktop()
  await openedFolder(window, page, root)
  await page.evaluate(() => void (location.hash = '#/-/drawing/theirs'))
  await page.getByRole('button', { name: 'Open and save it' }).click()
  await page.frameLocator('iframe').getByText('Theirs').waitFor()
  await saved(page)
  await page.getByRole('button', { name: 'Done', exact: true }).click()
  await expect.poll(() => page.getByRole('img', { name: 'Theirs' }).isVisible()).toBe(true)
})

test('what is no drawing is never opened in the editor, which would save an empty one over it', async () => {
  const root = await temporaryFolder({
    ...ONE_APPLICATION,
    'diagrams/shapes.json': '{"id": "shapes", "kind": "drawing", "name": "Shapes"}',
    'diagrams/shapes.drawio': '<mxlibrary>[{"xml": "&lt;mxGraphModel/&gt;"}]</mxlibrary>',
  })
  const { window, page } = await openDesktop()
  await openedFolder(window, page, root)
  await page.evaluate(() => void (location.hash = '#/-/drawing/shapes?edit'))
  await page.getByRole('alert').getByText('This is no drawing').waitFor()
  expect(await page.locator('iframe').count()).toBe(0)
})

const ONE_APPLICATION = {
  'scope.json': '{"name": "Acme"}',
  'model.json': '{"elements": [{"id": "billing", "kind": "application", "name": "Billing"}]}',
}

async function openedFolder(window: AppWindow, page: Page, root: string) {
  vi.spyOn(window, 'chooseFolder').mockResolvedValue(root)
  await page.getByRole('button', { name: 'Choose a folder' }).click()
  await page.getByRole('heading', { level: 1, name: 'Acme' }).waitFor()
}

/** A drawing of a folder, in its editor. */
async function drawingEditor(window: AppWindow, page: Page, root: string, id: string) {
  await openedFolder(window, page, root)
  await page.evaluate((place) => void (location.hash = place), `#/-/drawing/${id}?edit`)
  return page.frameLocator('iframe')
}

async function saved(page: Page) {
  await page.getByRole('button', { name: 'Save', exact: true }).click()
  await page
    .getByText(/^Saved \d/)
    .first()
    .waitFor()
}

/** Each way in which the text of a drawing could make its editor do something. */
function hostileDrawing(away: string): string {
  const code = `globalThis.ran = 1; open('${away}/window'); fetch('${away}/fetch')`
  const label = `Theirs<img src="${away}/picture" onerror="${code}"><iframe src="${away}/frame"></iframe>
    <i style="background: url(${away}/ground)">x</i><video src="${away}/film"></video>`
  const escaped = (text: string) =>
    text.replaceAll('&', '&amp;').replaceAll('"', '&quot;').replaceAll('<', '&lt;')
  const model = `<mxGraphModel extFonts="Theirs^${away}/font"><root><mxCell id="0"/><mxCell id="1" parent="0"/>
    <UserObject id="2" label="${escaped(label)}">
      <mxCell vertex="1" parent="1" style="html=1;shape=image;image=${away}/image;fillColor=url(${away}/fill)">
        <mxGeometry width="120" height="60" as="geometry"/>
        <mxStylesheet as="a"><add as="b"><add as="c">${code}</add></add></mxStylesheet>
        <include name="${away}/include"/><Audio src="${away}/sound" as="d"/>
      </mxCell>
    </UserObject>
    <UserObject id="3" label="Source" link="${away}/pressed">
      <mxCell vertex="1" parent="1"><mxGeometry y="400" width="120" height="60" as="geometry"/></mxCell>
    </UserObject></root></mxGraphModel>`
  return `<mxfile><diagram id="p" name="Page-1">${escaped(model)}</diagram></mxfile>`
}

test('the picture of a drawing says nothing but what was drawn, whatever program shows it', async () => {
  const root = await temporaryFolder({
    'scope.json': '{"name": "Acme"}',
    'model.json': '{"elements": [{"id": "billing", "kind": "application", "name": "Billing"}]}',
    'diagrams/flow.json': '{"id": "flow", "kind": "drawing", "name": "Order flow"}',
  })
  const { window, page } = await openDesktop()
  vi.spyOn(window, 'chooseFolder').mockResolvedValue(root)
  await page.getByRole('button', { name: 'Choose a folder' }).click()
  await page.getByRole('heading', { level: 1, name: 'Acme' }).waitFor()
  await page.evaluate(() => void (location.hash = '#/-/drawing/flow?edit'))
  await page.frameLocator('iframe').locator('.geSidebar .geItem').first().click()
  await page.getByText('Not saved yet').first().waitFor()
  await page.getByRole('button', { name: 'Save', exact: true }).click()

  const pictures = join(root, 'images/.drawings')
  const [file] = await vi.waitFor(async () => {
    const files = await readdir(pictures)
    expect(files).toHaveLength(1)
    return files
  }, 60_000)
  const svg = await readFile(join(pictures, file!), 'utf8')
  expect(svg).toContain('Billing')
  expect(svg).not.toContain('Viewer does not support')
})

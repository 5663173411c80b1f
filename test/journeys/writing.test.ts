import { afterAll, beforeAll, expect, test } from 'vitest'

import { laidScopes, layWork } from '../drivers/laidWork.ts'
import { type OpenApp, openApp } from '../drivers/openApp.ts'
import { element, landscape } from '../drivers/openBoard.ts'

let app: OpenApp
beforeAll(async () => {
  app = await openApp()
})
afterAll(() => app.close())

/** A board with two cards. The description of one is open to be written. */
async function describedDesk(description: string) {
  const board = landscape('main', {
    members: [{ id: 'desk' }, { id: 'till' }],
    geometry: {
      nodes: [
        { id: 'desk', x: 300, y: 200 },
        { id: 'till', x: 300, y: 400 },
      ],
    },
  })
  const elements = [element('desk', 'application', { description }), element('till', 'application')]
  const page = await app.newPage('/icon.svg')
  await layWork(
    page,
    laidScopes({ '': { name: 'Acme' }, sales: { name: 'Sales', elements, diagrams: [board] } }),
  )
  await page.goto(new URL('/#/sales/-/board/main', page.url()).href)
  const open = async () => {
    await page.locator('.react-flow__node').filter({ hasText: 'desk' }).click()
    await page.getByRole('button', { name: /^Write the description/ }).click()
  }
  await open()
  return { page, open, text: page.getByRole('textbox', { name: 'Description' }) }
}

test('a description is written beside its board, and the undo of the text field takes back each press', async () => {
  const { page, text, open } = await describedDesk('Who asks what.\r\n')
  await expect.poll(() => text.inputValue()).toBe('Who asks what.\n')

  const steps = ['Who asks what.\n']
  const step = async (act: () => Promise<void>, written: string) => {
    await act()
    await expect.poll(() => text.inputValue()).toBe(written)
    steps.push(written)
  }
  await step(() => page.getByRole('button', { name: 'Bold' }).click(), 'Who asks what.\n****')
  await step(() => page.getByRole('button', { name: 'List', exact: true }).click(), 'Who asks what.\n- ****')
  await step(() => page.keyboard.press('Control+Shift+Digit9'), 'Who asks what.\n- [ ] ****')
  for (const before of steps.toReversed().slice(1)) {
    await page.keyboard.press('Control+z')
    await expect.poll(() => text.inputValue()).toBe(before)
  }

  await page.keyboard.type('/rule')
  await page.getByRole('option').first().waitFor()
  await page.keyboard.press('Enter')
  await page.keyboard.type('Every day.')
  await page.reload()
  await open()
  await expect.poll(() => text.inputValue()).toBe('Who asks what.\n\n---\nEvery day.')
  expect(app.complaints).toEqual([])
})

test('a description shows how it reads, with its diagram, and fetches nothing from elsewhere', async () => {
  const { page } = await describedDesk(`**Who** asks what.

![Far](https://example.org/far.png) <img src="https://example.org/raw.png" onerror="alert(1)">

\`\`\`mermaid
flowchart LR
  Desk --> Billing
  Billing --> Far@{ img: "https://example.org/drawn.png", label: "Far" }
\`\`\`
`)
  const fetched: string[] = []
  page.on('request', (request) => fetched.push(request.url()))
  await page.getByRole('button', { name: 'Preview' }).click()
  await page.locator('svg').getByText('Billing').waitFor()
  expect(await page.locator('strong').getByText('Who').count()).toBe(1)
  expect(fetched.filter((url) => url.includes('example.org'))).toEqual([])
  expect(app.complaints).toEqual([])
})

test('the words of a diagram keep inside its shapes, and their lines apart', async () => {
  const { page } = await describedDesk(`\`\`\`mermaid
flowchart TD
  A[Verbindliche Studienempfehlung der Kommission] --> B((Einspruch bei der Prüfungskommission))
\`\`\`
`)
  await page.getByRole('button', { name: 'Preview' }).click()
  await page.locator('svg').getByText('Prüfungskommission').waitFor()
  const nodes = await page.locator('svg .node').evaluateAll((drawn) =>
    drawn.map((node) => {
      const [shape, ...lines] = [node.firstElementChild!, ...node.querySelectorAll('tspan')]
      const size = parseFloat(getComputedStyle(lines[0]!).fontSize)
      const heights = lines.map((line) => Number(line.getAttribute('y')))
      return {
        inside: node.querySelector('text')!.getBBox().width < (shape as SVGGraphicsElement).getBBox().width,
        apart: heights.slice(1).every((height, above) => height - heights[above]! > size),
      }
    }),
  )
  const fits = { inside: true, apart: true }
  expect(nodes).toEqual([fits, fits])
})

test('in the dark the words of a diagram stand out from what lies under them, and its streams are seen', async () => {
  const { page } = await describedDesk(`\`\`\`mermaid
gantt
  excludes weekends
  Move the meters : 2027-01-04, 12d
\`\`\`

\`\`\`mermaid
%%{init: {'theme': 'neutral'}}%%
sequenceDiagram
  autonumber
  Desk->>Till: Opens
\`\`\`

\`\`\`mermaid
sankey
Desk,Till,5
\`\`\`
`)
  await page.emulateMedia({ colorScheme: 'dark' })
  await page.getByRole('button', { name: 'Preview' }).click()
  await page.locator('.mermaid-sankey text').first().waitFor()
  const brightness = (drawn: string) =>
    page
      .locator(drawn)
      .first()
      .evaluate((part) => {
        const pen = new OffscreenCanvas(1, 1).getContext('2d')!
        pen.fillStyle = getComputedStyle(part).fill
        pen.fillRect(0, 0, 1, 1)
        const [red = 0, green = 0, blue = 0] = pen.getImageData(0, 0, 1, 1).data
        return (red + green + blue) / 3
      })
  const apart = async (words: string, under: string) =>
    Math.abs((await brightness(words)) - (await brightness(under)))
  expect(await apart('.mermaid-gantt text', '.exclude-range')).toBeGreaterThan(100)
  expect(await apart('.sequenceNumber', '.sequenceNumberCircle')).toBeGreaterThan(100)
  // Whichever look its text asks for.
  expect(await apart('text.actor', 'rect.actor')).toBeGreaterThan(100)
  const streams = page.locator('.mermaid-sankey .link')
  expect(await streams.evaluate((stream) => getComputedStyle(stream).mixBlendMode)).toBe('screen')
})

test('what is put into a long text comes in sight, and boards and figures in it stand whole on paper', async () => {
  const costs = '```business-case\n| Line | Year 0 |\n| --- | --- |\n| Cost | -5 |\n```'
  const { page, text } = await describedDesk(
    `![Main](view:main)\n\n- [x] Done\n\n${costs}\n\n${'More.\n\n'.repeat(60)}`,
  )
  await text.press('Control+End')
  const scrolled = () => text.evaluate((area) => area.scrollTop)
  const before = await scrolled()
  await page.keyboard.type('/table')
  await page.getByRole('option').first().waitFor()
  await page.keyboard.press('Enter')
  await expect.poll(scrolled).toBeGreaterThan(before)

  await page.goto(new URL('/#/sales/-/document/desk', page.url()).href)
  const board = page.locator('[data-still-board]')
  await board.waitFor()
  const hidden = () => board.evaluate(({ parentElement: frame }) => frame!.scrollWidth - frame!.clientWidth)
  await expect.poll(hidden).toBeGreaterThan(0)
  // What is picked on the board behind brings nothing forward here.
  const inks = await board
    .locator('.kit-card')
    .evaluateAll((cards) => cards.map((card) => getComputedStyle(card).color))
  expect([inks.length, new Set(inks).size]).toEqual([2, 1])
  await page.emulateMedia({ media: 'print' })
  await expect.poll(hidden).toBe(0)
  // Of a table that is too wide nothing is cut: the browser makes the page smaller.
  const figures = page.getByRole('group', { name: 'Business case' })
  expect(await figures.evaluate((frame) => getComputedStyle(frame).overflow)).toBe('visible')
  // Unless told, a browser prints no fills, so that what is done would read as open.
  const done = page.getByRole('checkbox', { checked: true })
  expect(await done.evaluate((tick) => getComputedStyle(tick).printColorAdjust)).toBe('exact')
  expect(app.complaints).toEqual([])
})

import { readFile } from 'node:fs/promises'

import { afterAll, beforeAll, expect, test } from 'vitest'

import { wallModel } from '#renderer/pages/functions/gallery/wallModel.ts'

import { laidScopes, layWork } from '../drivers/laidWork.ts'
import { type OpenApp, openApp } from '../drivers/openApp.ts'
import { readPdf } from '../drivers/pdfText.ts'

const FUNCTION = { kind: 'function', lifecycle: 'live' } as const

let app: OpenApp
beforeAll(async () => {
  app = await openApp()
})
afterAll(() => app.close())

async function openPoster(tab: string, model = wallModel()) {
  const page = await app.newPage('/icon.svg')
  await page.setViewportSize({ width: 1440, height: 900 })
  await layWork(page, laidScopes({ '': model }))
  await page.goto(new URL(`/#/-/sheet/wall?tab=${tab}`, page.url()).href)
  await page.locator('.poster-tile').first().waitFor()
  const block = (name: string) => page.getByRole('group', { name, exact: true })
  const tile = (name: string) => page.getByRole('button', { name: new RegExp(`^${name}(,|$)`) })
  return {
    page,
    block,
    tile,
    press: (name: string) => page.getByRole('toolbar').getByRole('button', { name }).click(),
    /** From the middle of something to the middle of another, or by a way. */
    async drag(
      from: ReturnType<typeof tile>,
      to: ReturnType<typeof tile> | { x: number; y: number },
      end = true,
    ) {
      const box = (await from.boundingBox())!
      const start = { x: box.x + box.width / 2, y: box.y + Math.min(box.height / 2, 12) }
      const goal = 'x' in to ? { x: start.x + to.x, y: start.y + to.y } : (await to.boundingBox())!
      const shift = 'width' in goal ? { x: goal.width / 2, y: goal.height / 2 } : { x: 0, y: 0 }
      await page.mouse.move(start.x, start.y)
      await page.mouse.down()
      await page.mouse.move(start.x + 9, start.y + 9)
      await page.mouse.move(goal.x + shift.x, goal.y + shift.y)
      if (end) await page.mouse.up()
    },
    said: (words: RegExp) => page.getByRole('status').filter({ hasText: words }).waitFor(),
    placeOf: (name: string) => block(name).evaluate(({ style }) => [style.left, style.top]),
  }
}

test('a poster is arranged by hand, each move is undone as one, and Escape leaves no trace', async () => {
  const { page, block, tile, drag, press, said, placeOf } = await openPoster('design')
  const grouping = (name: string) =>
    page.locator('.poster-group', { has: page.getByRole('heading', { name: new RegExp(`^${name}`) }) })
  const isIn = (name: string, of: string) =>
    grouping(of)
      .filter({ has: tile(name) })
      .count()

  await drag(tile('Mend the fences'), grouping('Draw water'))
  await said(/Moved Mend the fences to Draw water/)
  await expect.poll(() => isIn('Mend the fences', 'Draw water')).toBe(1)
  await press('Undo')
  await expect.poll(() => isIn('Mend the fences', 'Protect the sources')).toBe(1)

  const area = 'Find and treat water'
  const first = await placeOf(area)
  await drag(block(area), { x: 100, y: 60 }, false)
  await expect.poll(() => placeOf(area)).not.toEqual(first)
  await page.keyboard.press('Escape')
  await page.mouse.up()
  await expect.poll(() => placeOf(area)).toEqual(first)

  await drag(block(area), { x: 100, y: 60 })
  await said(/Moved Find and treat water/)
  const moved = await placeOf(area)
  await block(area).getByRole('button', { name: area, exact: true }).focus()
  await page.keyboard.press('Space')
  await page.keyboard.press('ArrowDown')
  await expect.poll(() => placeOf(area)).not.toEqual(moved)
  await page.keyboard.press('Escape')
  await expect.poll(() => placeOf(area)).toEqual(moved)
  await press('Undo')
  await expect.poll(() => placeOf(area)).toEqual(first)

  const team = page.getByRole('complementary').getByRole('button', { name: 'Field service' })
  await drag(team, tile('Plan for dry summers'))
  await said(/Field service/)
  await tile('Plan for dry summers').press('a')
  await page.keyboard.type('Billing')
  await page.keyboard.press('Enter')
  await said(/Billing/)
  await expect.poll(() => tile('Plan for dry summers').getAttribute('data-value')).toBe('apps')

  await tile('Plan for dry summers').click()
  await drag(tile('Plan for dry summers'), { x: 60, y: 60 }, false)
  await page.keyboard.press('Escape')
  await page.mouse.up()
  await expect.poll(() => tile('Plan for dry summers').getAttribute('data-picked')).toBe('')
  expect(app.complaints).toEqual([])
})

test('a poster is saved on its paper, as a picture and with words that can be found', async () => {
  const model = wallModel()
  const elements = model.elements.map((element) =>
    element.name === 'Draw water'
      ? { ...element, name: 'Draw water from wells and rivers '.repeat(4) }
      : element,
  )
  const { page } = await openPoster('poster', { ...model, elements })
  const save = async (file: string) => {
    await page.getByRole('button', { name: 'More for this sheet' }).click()
    // By key: a second press of the mouse there counts only some time after the first.
    await page.getByRole('menuitem', { name: 'Save the poster…' }).press('Enter')
    await page.getByRole('radio', { name: 'A3' }).click()
    await page.getByRole('radio', { name: file }).click()
    await page.getByText('1 name is cut.').waitFor()
    await page.getByRole('button', { name: `Save as ${file}` }).click()
  }
  const [saved] = await Promise.all([page.waitForEvent('download'), save('PNG')])
  const png = await readFile(await saved.path())
  expect(saved.suggestedFilename()).toBe('What we do.png')
  // The paper without its margins, twice as fine as the screen.
  expect([png.readUInt32BE(16), png.readUInt32BE(20)]).toEqual([3054, 2124])

  await page.evaluate(() => {
    window.print = () => document.body.setAttribute('data-test-printing', '')
  })
  await save('PDF')
  await page.locator('[data-test-printing]').waitFor()
  const pdf = readPdf(await page.pdf({ preferCSSPageSize: true }))
  await page.evaluate(() => window.dispatchEvent(new Event('afterprint')))
  expect(pdf.pages).toEqual([[420, 297]])
  expect(pdf.canSay('Mend the fences')).toBe(true)
  await page.getByRole('dialog').waitFor({ state: 'detached' })
  expect(app.complaints).toEqual([])
})

test('a small organisation fills a small paper, with names to read from afar', async () => {
  const elements = ['Lend books', 'Let rooms', 'Run the house'].flatMap((name, at) => [
    { ...FUNCTION, id: `area${at}`, name, order: at },
    { ...FUNCTION, id: `part${at}`, name: 'Plan', parentId: `area${at}` },
  ])
  const { page, press } = await openPoster('design', { ...wallModel(), elements })
  await press('Fit for paper')
  await page.getByRole('button', { name: 'More for this sheet' }).click()
  await page.getByRole('menuitem', { name: 'Save the poster…' }).press('Enter')
  await page.getByRole('radio', { name: 'A4' }).click()
  await page.getByText('to read on a wall').waitFor()
  await page.evaluate(() => {
    window.print = () => document.body.setAttribute('data-test-printing', document.title)
  })
  await page.getByRole('button', { name: 'Save as PDF' }).click()
  await page.locator('[data-test-printing="What we do"]').waitFor()
  const pdf = readPdf(await page.pdf({ preferCSSPageSize: true }))
  expect(pdf.pages).toEqual([[297, 210]])
  expect(pdf.scale).toBeCloseTo(1, 2)
})

test('on a tile that says who answers, nothing else is written over that', async () => {
  const model = wallModel()
  const parentId = model.elements.find(({ name }) => name === 'Set tariffs')!.id
  const inside = Array.from({ length: 12 }, (_, order) => {
    return {
      id: `part${order}`,
      kind: 'function',
      lifecycle: 'live',
      name: `Part ${order}`,
      parentId,
      order,
    } as const
  })
  const diagrams = [{ ...model.diagrams[0]!, colourBy: 'who' }]
  const page = await app.newPage('/icon.svg')
  await page.setViewportSize({ width: 2200, height: 1500 })
  await layWork(page, laidScopes({ '': { ...model, elements: [...model.elements, ...inside], diagrams } }))
  await page.goto(new URL('/#/-/sheet/wall?tab=poster', page.url()).href)
  const tile = page.getByRole('button', { name: /^Set tariffs/ })
  await tile.waitFor()
  const [who, name, count] = await tile.evaluate((drawn) =>
    ['who', 'name', 'inside'].map((part) => {
      const { left, right, top, bottom } = drawn
        .querySelector(`.poster-tile__${part}`)!
        .getBoundingClientRect()
      return { left, right, top, bottom }
    }),
  )
  const meets = (other: typeof who) =>
    who!.left < other!.right - 1 &&
    other!.left < who!.right - 1 &&
    who!.top < other!.bottom - 1 &&
    other!.top < who!.bottom - 1
  expect([meets(count), meets(name)]).toEqual([false, false])
})

import type { Browser } from 'playwright-core'
import { afterAll, beforeAll, expect, test } from 'vitest'

import { type Environment, openEnvironment } from '#environment/environment.ts'
import { PATHS } from '#renderer/hosted/learning/paths/pathList.ts'
import { vennmarkWater } from '#renderer/sources/examples/vennmarkWater.ts'
import { bringIn } from '#renderer/storage/workingFile/bringIn.ts'

import { pageFile } from '../../tools/serve.js'
import { launchBrowser } from '../drivers/browser.ts'
import { type Doings, type Learner, walkPath } from '../drivers/learningDriver.ts'
import { arrivesAt } from '../drivers/sharedPage.ts'

let browser: Browser
let server: Environment
beforeAll(async () => {
  browser = await launchBrowser()
  server = await openEnvironment({ pages: (path) => pageFile('dist/renderer', path) })
  const { scopes, people = [] } = vennmarkWater('')
  const [top, ...rest] = scopes
  await bringIn(server.repositoriesFor('Ada'), { top: top!, rest, people, unopened: [] })
})
afterAll(async () => {
  await browser.close()
  await server.stop()
})

async function glance({ page, pressMarked }: Learner) {
  await pressMarked()
  await page.keyboard.press('Escape')
}

const pressMarked = (learner: Learner) => learner.pressMarked()

/** By path. A step without a row is met by pressing what its card marks. */
const DOINGS: Readonly<Record<string, Doings>> = {
  wayfinding: {
    1: ({ page }) => page.locator('[data-guide="org.tree"]').getByText('Customers').click(),
    5: ({ page }) => page.locator('[data-guide="shell.crumbs"]').getByText('Vennmark Water').click(),
  },
  elements: {
    2: glance,
    async 3({ page, pressMarked }) {
      await pressMarked()
      await page.getByRole('menuitem', { name: 'Application' }).press('Enter')
      await page.keyboard.type('Parcel labels')
      await page.keyboard.press('Enter')
    },
    async 4({ page, press }) {
      // Whoever is slow to go on is shown their new card from near by, without those around it.
      await press('Fit')
      const card = (name: string) => page.locator('.react-flow__node').filter({ hasText: name })
      await card('Parcel labels').locator('.bk-nub').hover()
      await page.mouse.down()
      await card('Stock list').hover()
      await page.mouse.up()
    },
    5: glance,
    6: glance,
  },
  register: {
    async 4({ pressMarked, choose }) {
      await pressMarked()
      await choose('Clearing bank')
    },
  },
  business: {
    async 4({ page, pressMarked, choose }) {
      await pressMarked()
      await choose('Stock list')
      await page.keyboard.press('Escape')
    },
  },
  observations: {
    async 3({ page, pressMarked, write, press }) {
      await pressMarked()
      await write('In a few words', 'Parcels wait for a label')
      await write('Where', 'Packing table')
      await page.getByRole('combobox', { name: 'Seen by' }).fill('Night shift')
      await write('Who is affected', 'Packers')
      await press('Record')
      await press('Not now')
    },
    async 4({ page, pressMarked, press }) {
      await page.getByRole('dialog').getByRole('button', { name: 'More', exact: true }).click()
      await pressMarked()
      await press('Cancel')
    },
  },
  decisions: {
    async 3({ page, pressMarked, write, press }) {
      await pressMarked()
      await write('Title', 'Labels are printed first')
      await page.keyboard.press('Enter')
      await press('Save')
    },
    4: pressMarked,
  },
  causes: {
    async 2({ pressMarked, write, press }) {
      await pressMarked()
      await write('The cause, in a few words', 'Labels come after packing')
      await press('Add this cause')
    },
    3: pressMarked,
    async 5({ pressMarked, write, press }) {
      await pressMarked()
      await write('In a few words', 'Print labels before packing')
      await press(/^Propose for/)
    },
    async 6({ pressMarked, write, press }) {
      await pressMarked()
      await write('In a few words', 'One shelf, one week')
      await write('Hypothesis', 'Nothing is promised that is not there')
      await press('Plan the experiment')
    },
  },
  roadmap: {
    async 3({ page, pressMarked, write }) {
      await pressMarked()
      await write('What the plan is called', 'Leave the stock list')
      await page.keyboard.press('Enter')
    },
    4: glance,
  },
  technology: {
    async 3({ page, pressMarked, choose }) {
      await pressMarked()
      await choose('One sign-in')
      await page.keyboard.press('Escape')
    },
  },
  checks: {
    async 4({ page, press, choose }) {
      await page.locator('[data-guide="checks.instance"]').first().click()
      await press('Set the owner')
      await choose(/./)
    },
  },
}

/** Two people at once, each with paths that build on each other. */
const WALKERS = [
  { name: 'Ada', ids: ['elements', 'register', 'business', 'roadmap', 'checks'] },
  { name: 'Bo', ids: ['wayfinding', 'observations', 'causes', 'decisions', 'technology'] },
]

test.concurrent.for(WALKERS)('$name walks $ids by doing what the cards say', async ({ name, ids }) => {
  const page = await arrivesAt(browser, server, name)
  // A small laptop: the card has little room beside what it is about.
  await page.setViewportSize({ width: 1280, height: 720 })
  for (const path of PATHS.filter(({ id }) => ids.includes(id))) {
    if (path.id === 'wayfinding') {
      await page.locator('[data-learn-card]').getByRole('button', { name: 'Start' }).click()
    } else {
      await page.goto(`${server.origin}/#/-/learn`)
      await page.locator(`[data-key="row:${path.id}"]`).click()
      await page.getByRole('button', { name: `Start “${path.name.en}”` }).click()
    }
    await walkPath(page, path, DOINGS[path.id]!)
    await page.locator('[data-learn-card]').waitFor({ state: 'detached' })
  }
  expect(await page.locator('[data-learn-card]').count()).toBe(0)
})

test('every path is walked by somebody', () => {
  expect(WALKERS.flatMap(({ ids }) => ids).toSorted()).toEqual(PATHS.map(({ id }) => id).toSorted())
})

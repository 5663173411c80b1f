/*
 * Measures three acts in the built app and, with the same names and texts, on a plain page:
 * unfolding the scope tree, filtering it by name, and searching the records. Both pages are opened
 * and filled once, and the measures then share them. Each run therefore has to leave its page as
 * the next one expects it, folded and with an empty filter. `took` does the timing inside the
 * page, so the travel of the driver's calls is not counted.
 */
import type { Page } from 'playwright-core'

import { laidScopes, layWork } from '#test/drivers/laidWork.ts'
import { many } from '#test/drivers/largeScope.ts'
import type { Measure, Measures } from '#test/drivers/measure.ts'
import { openMeasured } from '#test/drivers/measuredPage.ts'
import { openApp } from '#test/drivers/openApp.ts'

const SCOPES = 300
/**
 * Per scope: 300 times 67 makes 20,100 records.
 */
const RECORDS = 67

const record = (scope: number, at: number) => ({
  id: `r-${scope}-${at}`,
  kind: 'application' as const,
  name: `Record ${scope}-${at}`,
  lifecycle: 'live' as const,
  description: 'Keeps what was sold, to whom and when.',
})
const nameOf = (scope: number) => `Scope ${scope}`
/**
 * The scopes are spread over ten areas by their last digit: scope 299 lies at `area-9/scope-299`.
 */
const WORK = laidScopes({
  '': { name: 'Acme' },
  ...Object.fromEntries(
    many(SCOPES, (scope) => [
      `area-${scope % 10}/scope-${scope}`,
      { name: nameOf(scope), elements: many(RECORDS, (at) => record(scope, at)) },
    ]),
  ),
})
const TEXTS = many(SCOPES, (scope) =>
  many(RECORDS, (at) => `${record(scope, at).name} ${record(scope, at).description}`),
).flat()

const TREE_ROWS = '[role=treeitem]'

/** What is done, and the words that some row of a list then holds. */
interface Step {
  /**
   * A selector; goes with `write`, the text put into that field. A step either writes or presses.
   */
  readonly field?: string
  readonly write?: string
  /** The words of a button or a line of a menu. */
  readonly press?: string
  /**
   * A selector for the rows that are searched for `shows`.
   */
  readonly list: string
  readonly shows: string
}

/** The built app over an organisation of 300 scopes with 20,000 records, beside a page of plain elements. */
export default async function measures(): Promise<Measures> {
  const app = await openApp()
  const ours = await app.newPage('/icon.svg')
  await layWork(ours, WORK)
  await ours.goto(new URL('/', ours.url()).href)
  await ours.getByRole('treeitem').nth(5).waitFor()
  const plain = await openMeasured('frame')
  await plain.page.evaluate(`lay(${JSON.stringify({ texts: TEXTS, scopes: many(SCOPES, nameOf) })})`)

  // Shared by both pages, so each search asks for another record than the one before: round 1
  // looks for 37-1, round 9 for 33-9, as 333 wraps at 300.
  let round = 0
  const searching = (page: Page, field: string, list: string) => {
    round += 1
    const word = `${(round * 37) % SCOPES}-${round % RECORDS}`
    return took(page, { field, write: `record ${word}`, list, shows: `Record ${word}` })
  }
  const search: Measure = {
    what: `show what a word finds among ${SCOPES * RECORDS} records of ${SCOPES} scopes`,
    unit: 'ms',
    async ours() {
      // Opening the search is done before the clock starts; it may still be open from an earlier
      // run.
      if (!(await ours.getByRole('combobox').isVisible())) await ours.keyboard.press('Control+k')
      await ours.getByRole('combobox').waitFor()
      return searching(ours, '[role=combobox]', '[role=option] b')
    },
    plain: () => searching(plain.page, '#search', '#hits li'),
  }

  const last = nameOf(SCOPES - 1)
  const open: Measure = {
    what: `open the tree of ${SCOPES} scopes`,
    unit: 'ms',
    async ours() {
      // The menu is opened and its line awaited outside the timing, which covers the click and
      // what follows it.
      const choose = async (press: string, shows: string) => {
        await ours.getByRole('button', { name: 'Order and folds' }).click()
        await ours.getByRole('menuitem', { name: press, exact: true }).waitFor()
        return took(ours, { press, list: TREE_ROWS, shows })
      }
      const spent = await choose('Unfold all', last)
      // Folds the tree again, untimed, so that the next run has something to unfold.
      await choose('Fold all', 'Acme')
      return spent
    },
    async plain() {
      const spent = await took(plain.page, { press: 'Unfold all', list: '#scopes li', shows: last })
      await plain.page.getByText('Fold all', { exact: true }).click()
      return spent
    },
  }
  const find = async (page: Page, field: string, list: string) => {
    // "scope 1" fits Scope 1, 10 to 19 and 100 to 199, which makes 111; the last of them is
    // awaited.
    const spent = await took(page, { field, write: 'scope 1', list, shows: nameOf(199) })
    await page.locator(field).fill('')
    return spent
  }
  const filter: Measure = {
    what: 'find 111 of them by their names',
    unit: 'ms',
    ours: () => find(ours, '.kit-tree__find input', TREE_ROWS),
    async plain() {
      const spent = await find(plain.page, '#find', '#scopes li')
      await plain.page.getByText('Fold all', { exact: true }).click()
      return spent
    },
  }

  return {
    rows: [open, filter, search],
    async close() {
      await app.close()
      await plain.close()
    },
  }
}

/** Milliseconds on the page's own clock, until the words have been painted. */
function took(page: Page, step: Step): Promise<number> {
  // The function runs in the page and cannot see the variables of this module, so the step is
  // passed as an argument.
  return page.evaluate(
    ({ field, write, press, list, shows }) =>
      new Promise<number>((resolve) => {
        const start = performance.now()
        const controls = document.querySelectorAll<HTMLElement>('button, [role=menuitem]')
        if (press) [...controls].find(({ textContent }) => textContent === press)?.click()
        const input = field ? document.querySelector<HTMLInputElement>(field) : undefined
        if (input) {
          // React hears only what passes by its own record of the field.
          Object.getOwnPropertyDescriptor(HTMLInputElement.prototype, 'value')?.set?.call(input, write)
          input.dispatchEvent(new Event('input', { bubbles: true }))
        }
        // Looks once per frame. Words found in one frame resolve in the next, when the frame that
        // held them has been drawn. Nothing ends the search early, so `shows` must be words that
        // do appear.
        const look = () => {
          const isThere = [...document.querySelectorAll(list)].some((row) => row.textContent.includes(shows))
          requestAnimationFrame(isThere ? () => resolve(performance.now() - start) : look)
        }
        look()
      }),
    step,
  )
}

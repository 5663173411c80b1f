import { laidScopes, layWork } from '#test/drivers/laidWork.ts'
import type { Measures } from '#test/drivers/measure.ts'
import { openApp } from '#test/drivers/openApp.ts'

import { board } from '../canvas/canvas.bench.ts'

const SIZES = [100, 500]
/** Longer than this, and a person takes the window for stuck. */
const PATIENCE_MS = 100

export default async (): Promise<Measures> => {
  const app = await openApp()
  const page = await app.newPage('/icon.svg')
  const boards = SIZES.map((count) => [`board-${count}`, board(count)] as const)
  await layWork(page, laidScopes({ '': { name: 'Acme' }, ...Object.fromEntries(boards) }))
  const { origin } = new URL(page.url())
  const dialog = page.getByRole('dialog')
  const preview = async (count: number) => {
    const address = `${origin}/#/board-${count}/-/board/main`
    if (page.url() !== address) {
      await page.goto('about:blank')
      await page.goto(address)
      await page.locator('.react-flow__node').first().waitFor()
    }
    // The browser would know the last picture again, and not draw it.
    await page.requestGC()
    const asked = page.evaluate(untilPreviewed)
    await page.getByRole('button', { name: 'Picture' }).click()
    const times = await asked
    await dialog.getByRole('button', { name: 'Cancel' }).click()
    await dialog.waitFor({ state: 'detached' })
    return times
  }
  return {
    rows: SIZES.flatMap((count) => [
      {
        what: `the longest wait for an answer while ${count} cards are pictured`,
        unit: 'ms',
        ours: async () => (await preview(count)).longest,
        plain: () => PATIENCE_MS,
        most: 1,
      },
      {
        what: `from the press to the preview of ${count} cards, beside a screenshot`,
        unit: 'ms',
        ours: async () => (await preview(count)).whole,
        async plain() {
          const began = performance.now()
          await page.screenshot()
          return performance.now() - began
        },
      },
    ]),
    close: () => app.close(),
  }
}

/** Runs in the page: asks it for an answer again and again until the preview is there. */
async function untilPreviewed(): Promise<{ readonly longest: number; readonly whole: number }> {
  // The browser writes the picture when the page has nothing to do, so it is asked with pauses.
  const answered = () => new Promise((resolve) => setTimeout(resolve))
  const isOpen = () => document.querySelector('[role=dialog]') !== null
  let longest = 0
  let began = performance.now()
  for (let last = began; !document.querySelector('[role=dialog] img');) {
    if (!isOpen()) began = last
    await answered()
    const now = performance.now()
    longest = Math.max(longest, now - last)
    last = now
  }
  return { longest, whole: performance.now() - began }
}

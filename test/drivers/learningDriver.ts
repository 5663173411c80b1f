import type { Page } from 'playwright-core'

import { anchorsOf, type LearningPath } from '#renderer/hosted/learning/paths/learningPath.ts'

export interface Learner {
  readonly page: Page
  /** The control that the card marks. */
  pressMarked(): Promise<void>
  press(name: RegExp | string): Promise<void>
  write(field: string, words: string): Promise<void>
  choose(name: RegExp | string): Promise<void>
}

/** What somebody does for a step, by its index. For the others it is enough to press what they mark. */
export type Doings = Readonly<Record<number, (learner: Learner) => Promise<unknown>>>

/** Does what each card of a path says, until it sums up. */
export async function walkPath(page: Page, path: LearningPath, doings: Doings): Promise<void> {
  const card = page.locator('[data-learn-card]')
  const onwards = card.getByRole('button', { name: /^(Next|Finish)$/ })
  const ring = page.locator('.guide-ring')
  for (const [index, step] of path.steps.slice(0, -1).entries()) {
    const learner: Learner = {
      page,
      async pressMarked() {
        await ring.waitFor()
        await cardInWindow(page)
        await (await controlSeen(page, anchorsOf(step))).click()
      },
      press: (name) => page.getByRole('button', { name, exact: true }).last().click(),
      write: (name, words) => page.getByRole('textbox', { name }).fill(words),
      choose: (name) => page.getByRole('option', { name }).first().click(),
    }
    await card.getByRole('heading', { name: step.says.title!.en, exact: true }).waitFor()
    const doing = doings[index]
    if (doing) await doing(learner)
    else {
      // Where nothing is listed yet there is nothing to press.
      await onwards.or(ring).first().waitFor()
      if (!(await onwards.isVisible())) await learner.pressMarked()
    }
    await onwards.click()
  }
  await card.getByText(path.badge.en).waitFor()
  await card.getByRole('button', { name: 'Close' }).click()
}

/** The first control of these names that lies under nothing else. */
async function controlSeen(page: Page, names: readonly string[]) {
  const seen = await page.waitForFunction((guides) => {
    const isOnTop = (element: Element) => {
      const { x, y, width, height } = element.getBoundingClientRect()
      return element.contains(document.elementFromPoint(x + width / 2, y + height / 2))
    }
    return guides
      .map((guide) => `[data-guide="${guide}"]`)
      .flatMap((mark) => [...document.querySelectorAll(mark)].map((element, at) => ({ element, mark, at })))
      .filter(({ element }) => isOnTop(element))
      .map(({ mark, at }) => ({ mark, at }))[0]
  }, names)
  // Found again when it is pressed: a list that has just loaded draws its rows anew.
  const { mark, at } = (await seen.jsonValue())!
  return page.locator(mark).nth(at)
}

const cardInWindow = (page: Page) =>
  page.waitForFunction(() => {
    const card = document.querySelector('[data-learn-card]')?.getBoundingClientRect()
    return card && card.left >= 0 && card.top >= 0 && card.right <= innerWidth && card.bottom <= innerHeight
  })

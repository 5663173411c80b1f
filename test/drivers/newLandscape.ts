import type { Page } from 'playwright-core'

/** Makes the first view of the scope whose home is up, as the home suggests it. */
export async function newLandscape(page: Page): Promise<void> {
  await page
    .getByRole('article')
    .getByRole('button', { name: /^(Draw a view|New view)$/ })
    .click()
  await page.getByRole('menuitem', { name: 'Landscape', exact: true }).click()
  await page.getByRole('dialog').waitFor()
  await page.keyboard.press('Enter')
}

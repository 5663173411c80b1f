import type { Browser, Page } from 'playwright-core'

import type { Environment } from '#environment/environment.ts'

import { patient } from './browser.ts'

/** Somebody comes to a shared server with a browser of their own, and signs in. */
export async function arrivesAt(
  browser: Browser,
  { origin }: Environment,
  name: string,
  place = '',
): Promise<Page> {
  const context = await patient(await browser.newContext({ locale: 'en-GB' }))
  const page = await context.newPage()
  await page.setViewportSize({ width: 1456, height: 819 })
  await page.goto(`${origin}/${place}`)
  await page.getByRole('button', { name: 'Sign in' }).click()
  await page.getByRole('button', { name: new RegExp(`^${name} `) }).click()
  await page.getByRole('button', { name, exact: true }).waitFor()
  return page
}

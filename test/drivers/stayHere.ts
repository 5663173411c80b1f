import type { Page } from 'playwright-core'

import { SETTLE_MS } from '#renderer/shell/places/placeHistory.ts'

/** Looks at a place as a person does: one that is left sooner leaves no step for Back. */
export const stayHere = (page: Page): Promise<void> =>
  // By the page's own clock, since a busy page is late itself.
  page.evaluate((ms) => new Promise((goOn) => setTimeout(goOn, ms)), 2 * SETTLE_MS)

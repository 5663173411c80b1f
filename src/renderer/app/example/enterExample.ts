import type { ExampleOffer } from '#renderer/shell/parts/appProps.ts'

import { type BootState, report, type VisitUnderway } from '../start/bootState.ts'
import { workFrom } from '../start/openedSource.ts'

/** Opens an example over the source that is open, which waits underneath; answers whether it opened. */
export async function enterExample(
  page: BootState,
  offer: ExampleOffer,
  { atStart = false } = {},
): Promise<boolean> {
  const { shell, sourced, openedBy } = page
  if (!(await workFrom(page, 'example', { offer }))) return false
  const visit: VisitUnderway = {
    offer,
    from: { shell, sourced, openedBy },
    ...(atStart && { sinceStart: true }),
  }
  page.visit = visit
  void noteWork(page, visit)
  return true
}

/** What the person may do with the example depends on whether they have work of their own. */
async function noteWork(page: BootState, { offer, from }: VisitUnderway): Promise<void> {
  try {
    const holdsWork = await page.examples?.keepAsks(from.shell.repositories.scopes)
    if (!holdsWork || page.visit?.offer !== offer) return
    page.visit = { ...page.visit, holdsWork }
    page.render()
  } catch (cause) {
    report(page, 'warn', 'source', 'what the organisation holds could not be read', cause)
  }
}

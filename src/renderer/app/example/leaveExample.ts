import type { Landing } from '#renderer/shell/places/landing.ts'
import { readPlace } from '#shared/places/placeAddress.ts'

import { type BootState, report } from '../start/bootState.ts'
import { landingAtPlace } from '../start/landingAtPlace.ts'
import { shellAgain } from '../start/openedSource.ts'
import { recoveredPart } from '../start/recoveredPart.ts'
import { mayLeave } from '../waysIn/mayLeave.ts'
import { pushVisitEntry } from './exampleAddress.ts'

const ORGANISATION_HOME = '#/-/home'

/** The person has seen enough. */
export async function leaveExample(page: BootState): Promise<void> {
  if (await mayLeave()) await returnFromVisit(page, 'home')
}

/** Goes back to the source under the example: to its home, or to where the address already is. */
export async function returnFromVisit(
  page: BootState,
  where: 'here' | 'home',
  told: Pick<Landing, 'notice' | 'noticeWith'> = {},
): Promise<void> {
  const { visit } = page
  if (!visit) return
  const { from, sinceStart } = visit
  try {
    const shell = await shellAgain(page, from.shell)
    if (page.visit?.from !== from) return
    Object.assign(page, { ...from, shell, visit: undefined })
  } catch (cause) {
    report(page, 'error', 'source', 'the source was not opened', cause)
    return page.render({}, { cause })
  }

  if (where === 'home') pushVisitEntry(undefined, ORGANISATION_HOME)
  // The start only looked for held steps in the example, which has none.
  const recovered = sinceStart ? await recoveredPart(page) : {}
  const place = where === 'here' ? readPlace(location.hash) : undefined
  const landing = place ? await landingAtPlace(page, place) : {}
  page.render({ ...landing, ...recovered, ...told })
}

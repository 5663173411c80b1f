import { readScope } from '#renderer/model/repositories/readScopes.ts'
import {
  bootDecidedBy,
  type Landing,
  landingOf,
  landingUnder,
  reopened,
} from '#renderer/shell/places/landing.ts'
import { readTextSize } from '#renderer/shell/preferences/fields/appearance.ts'
import { preferencesFrom } from '#renderer/shell/preferences/storedPreferences.ts'
import { overSource, withDesktopDrawing } from '#renderer/shell/sources/shell.ts'
import type { Place } from '#shared/places/place.ts'
import { readPlace, unknownPlace } from '#shared/places/placeAddress.ts'

import { enterExample } from '../example/enterExample.ts'
import { exampleInAddress } from '../example/exampleAddress.ts'
import { readRecents } from '../waysIn/readRecents.ts'
import { type BootState, report } from './bootState.ts'
import { landingAtPlace } from './landingAtPlace.ts'
import { resumed, sourceFromLocation, sourceNeeded } from './openedSource.ts'
import { recoveredPart } from './recoveredPart.ts'

/** What the address asked for as the page began. */
export interface AskedAtStart {
  readonly place: Place | undefined
  /** A page that is to stand around it. */
  readonly around?: string | undefined
}

/** From a page that shows nothing to the app over the source that the address or an earlier page names. */
export async function startApp(page: BootState, { place, around }: AskedAtStart): Promise<void> {
  const { hash } = location
  await settle(page)
  page.stored = preferencesFrom(await page.shell.preferences.read())
  document.documentElement.dataset['textSize'] = String(readTextSize(page.stored))

  // Before anything opens: where that fails, they are ways on.
  await readRecents(page)
  if (!(await sourceFromLocation(page))) await resumed(page)
  const example = page.examples?.offers.find(({ key }) => key === exampleInAddress())
  if (example) await enterExample(page, example, { atStart: true })
  const recovered = await recoveredPart(page)

  // The person may have gone on while the source was opening.
  const landing = await landingFrom(page, location.hash === hash ? place : readPlace(location.hash))
  page.render({ ...(around === undefined ? landing : landingUnder(around, landing)), ...recovered })
}

/** The first source may have fallen back to another once it has answered. */
async function settle(page: BootState): Promise<void> {
  const { settled, ...rest } = page.shell
  if (!settled) return
  try {
    page.shell = withDesktopDrawing(overSource(page.shell, await settled()))
  } catch (cause) {
    report(page, 'warn', 'source', 'the source could not say what it keeps', cause)
    page.shell = rest
  }
  page.beneath = page.shell
}

async function landingFrom(page: BootState, place: Place | undefined): Promise<Landing> {
  const isNeeded = sourceNeeded(page)
  const { opensAt, repositories } = page.shell
  const decided = bootDecidedBy(isNeeded ? undefined : place, opensAt)
  if (decided.place) return landingAtPlace(page, decided.place)

  const { read } = decided
  const landing =
    read === undefined ? landingOf(undefined, opensAt) : await reopened(reading(read), read, opensAt)
  const isUnknown = !isNeeded && unknownPlace(location.hash)
  return { ...landing, ...(isUnknown && { notice: 'shell.placeUnknown' }) }

  /** Whoever follows a link before they have signed in can read nothing yet: they sign in on the page. */
  function reading(scope: string) {
    return readScope(repositories.scopes, scope).catch((cause: unknown) => {
      report(page, 'warn', 'boot', 'the scope where the source opens could not be read', cause)
      return undefined
    })
  }
}

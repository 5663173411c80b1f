import {
  type Landing,
  landedAt,
  placeLanding,
  placeToRead,
  readPlaceOrNearest,
} from '#renderer/shell/places/landing.ts'
import type { Place } from '#shared/places/place.ts'

import { type BootState, report } from './bootState.ts'

export async function landingAtPlace(page: BootState, place: Place): Promise<Landing> {
  const path = placeToRead(place)
  if (path === undefined) return placeLanding(undefined, place)
  const reading = readPlaceOrNearest(page.shell.repositories.scopes, path).catch((cause: unknown) => {
    report(page, 'warn', 'boot', 'the place in the address could not be read', cause)
    return undefined
  })
  return landedAt(reading, place)
}

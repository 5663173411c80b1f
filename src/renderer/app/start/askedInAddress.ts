import { oldPlaceForm, readPlace, writePlace } from '#shared/places/placeAddress.ts'

import type { AskedAtStart } from './startApp.ts'

const OPEN_PARAMETER = 'open'
const MAY_OPEN: readonly string[] = ['preferences']

/** Reads what the address asks for, and takes out of it what is asked once. */
export function askedInAddress(): AskedAtStart {
  const query = new URLSearchParams(location.search)
  const asked = query.get(OPEN_PARAMETER)
  const around = MAY_OPEN.find((each) => each === asked)
  if (around) query.delete(OPEN_PARAMETER)

  const place = readPlace(location.hash)
  const hash = place && oldPlaceForm(location.hash) ? writePlace(place) : location.hash
  const address = location.pathname + (query.size > 0 ? `?${query}` : '') + hash
  if (around || hash !== location.hash) history.replaceState(history.state, '', address)
  return { place, around }
}

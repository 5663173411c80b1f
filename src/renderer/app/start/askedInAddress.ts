import { oldPlaceForm, readPlace, writePlace } from '#shared/places/placeAddress.ts'

import type { Asked } from './startApp.ts'

const OPEN_PARAMETER = 'open'
const BOOT_DIALOGS: readonly string[] = ['preferences']

/** Reads what the address asks for, and takes out of it what is asked once. */
export function askedInAddress(): Asked {
  const query = new URLSearchParams(location.search)
  const asked = query.get(OPEN_PARAMETER)
  const dialog = BOOT_DIALOGS.find((each) => each === asked)
  if (dialog) query.delete(OPEN_PARAMETER)

  const place = readPlace(location.hash)
  const hash = place && oldPlaceForm(location.hash) ? writePlace(place) : location.hash
  const address = location.pathname + (query.size > 0 ? `?${query}` : '') + hash
  if (dialog || hash !== location.hash) history.replaceState(history.state, '', address)
  return { place, dialog }
}

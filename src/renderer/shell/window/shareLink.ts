import type { ShareAnswer } from '#renderer/kit/prompts/ShareLinkDialog.tsx'
import { isViewPageName } from '#shared/places/pages.ts'
import type { Place } from '#shared/places/place.ts'
import { writePlace } from '#shared/places/placeAddress.ts'

/** The link to the place on the screen, with what is selected on the view that is up; or why there is none. */
export function shareLinkOf(
  address: string | undefined,
  place: Place,
  selected: string | undefined,
): ShareAnswer {
  if (!address) return { refused: 'share.noAddress' }
  return linkTo(address, isViewPageName(place.page) && selected ? { ...place, select: selected } : place)
}

export function linkTo(address: string | undefined, place: Place): ShareAnswer {
  return address ? { link: address + writePlace(place) } : { refused: 'share.noAddress' }
}

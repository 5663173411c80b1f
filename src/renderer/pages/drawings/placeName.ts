import type { Model } from '#renderer/model/kinds/workingModel.ts'
import { ORGANISATION_PLACES, SCOPE_PLACES } from '#renderer/shell/places/placeTables.ts'
import type { Place } from '#shared/places/place.ts'
import type { Translate } from '#shared/words/interpolate.ts'

/** What a person calls the place to which they go; nothing where it has no name of its own. */
export function placeName(
  { page, id = '' }: Place,
  { diagrams }: Pick<Model, 'diagrams'>,
  t: Translate,
): string | undefined {
  if (page === 'home') return t('frame.home')
  const view = diagrams.get(id)
  if (view) return view.name
  const label = [...SCOPE_PLACES, ...ORGANISATION_PLACES].find(
    (entry) => entry.page === page || entry.also?.includes(page ?? ''),
  )?.label
  return label && t(label)
}

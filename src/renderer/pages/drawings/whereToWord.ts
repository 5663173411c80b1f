import type { Model } from '#renderer/model/kinds/workingModel.ts'
import { PAGE_WORDS } from '#renderer/shell/places/placeTables.ts'
import type { Place } from '#shared/places/place.ts'
import type { Translate } from '#shared/words/interpolate.ts'

/** What a person calls the place to which they go from a scope; nothing where it has no name of its own. */
export function whereToWord(
  { scope, page = '', id = '' }: Place,
  here: { readonly scope: string; readonly views: Model['diagrams'] },
  t: Translate,
): string | undefined {
  // Other scopes may use the same ids.
  const view = scope === here.scope ? here.views.get(id) : undefined
  if (view) return view.name
  if (page === 'home') return t('frame.home')
  const word = PAGE_WORDS.get(page)
  return word && t(word)
}

import { type Model } from '#renderer/model/kinds/workingModel.ts'
import { PAGE_WORDS } from '#renderer/shell/places/placeTables.ts'
import { isViewPageName } from '#shared/places/pages.ts'
import type { Screen } from '#shared/places/screen.ts'
import type { Translate } from '#shared/words/interpolate.ts'

/** What is on the screen, as the title of the window begins. */
export function screenWord({ open, page }: Screen, s: Translate, model?: Model): string | undefined {
  if (!page || isViewPageName(page.page)) return open?.view?.name
  const key = PAGE_WORDS.get(page.page)
  const word = key === undefined ? undefined : s(key)
  return [recordName(page, model), word].filter(Boolean).join(' — ') || undefined
}

function recordName({ page, id = '' }: NonNullable<Screen['page']>, model: Model | undefined) {
  if (page === 'document') return model?.elements.get(id)?.name
  return page === 'decisions' ? model?.decisions?.get(id)?.title : undefined
}

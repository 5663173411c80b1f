import { matchesQuery } from '#renderer/model/lists/searchStems.ts'
import type { LogoEntry } from '#renderer/model/scopes/scopeContent.ts'
import type { Translate } from '#shared/words/interpolate.ts'
import { MODEL_ENGLISH } from '#shared/words/modelEnglish.ts'

import { LOGO_ENTRIES, logoCategoryLabel } from './logoCatalogue.ts'
import type { BuiltInLogo } from './logoPack.ts'

/** The logos in which every word of the query stands, in the person's language or in English. */
export function searchLogos(
  query: string,
  entries: readonly BuiltInLogo[] = LOGO_ENTRIES,
  t: Translate = MODEL_ENGLISH,
): BuiltInLogo[] {
  return entries.filter(({ label, category, keywords }) =>
    matchesQuery(query, [label, logoCategoryLabel(category, t), logoCategoryLabel(category), ...keywords]),
  )
}

/** The scope's own logos that match, by their label or the heading over them. */
export function searchUploaded(
  query: string,
  library: readonly LogoEntry[],
  heading: string,
): readonly LogoEntry[] {
  return library.filter(({ label }) => matchesQuery(query, [label, heading, 'Uploaded']))
}

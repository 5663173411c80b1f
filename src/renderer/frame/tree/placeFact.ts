/*
 * Words the number of applications for the register, the one place that has a fact to show.
 */
import type { TreeIndex } from '#renderer/model/treeIndex/treeIndex.ts'
import { applicationsCounted } from '#renderer/shell/tree/treeReading.ts'
import type { Translate } from '#shared/words/interpolate.ts'
import { plural } from '#shared/words/translate.ts'

/** How much there is at a place of the organisation, where that is counted. */
export function placeFact(
  page: string,
  index: TreeIndex,
  s: Translate,
): { readonly count: string; readonly words: string } | undefined {
  if (page !== 'register') return undefined
  const { applications, owned, outside } = applicationsCounted(index)
  // With no applications there is no fact at all, so the place shows no "0".
  if (applications === 0) return undefined
  const words = [
    plural(s, { one: 'register.applicationsOne', other: 'register.applicationsOther' }, applications),
    plural(s, { one: 'register.ownedOne', other: 'register.ownedOther' }, owned),
    plural(s, { one: 'register.outsideOne', other: 'register.outsideOther' }, outside),
  ]
  // The short number is for the row; the three parts, joined by dots, are for its title.
  return { count: String(applications), words: words.join(' · ') }
}

/*
 * Turns the register's summary into a bare count and a line of three phrases joined by dots. It
 * answers for the register page alone.
 */
import type { ShellParts } from '#renderer/shell/parts/shellParts.ts'
import type { Translate } from '#shared/words/interpolate.ts'
import { plural } from '#shared/words/translate.ts'

/** How much there is at a place of the organisation, where that is counted. */
export function placeFact(
  page: string,
  { registerSummary }: Pick<ShellParts, 'registerSummary'>,
  s: Translate,
): { readonly count: string; readonly words: string } | undefined {
  // A count of zero leaves here too, as does a missing summary, so callers get undefined rather
  // than a '0'.
  if (page !== 'register' || !registerSummary?.applications) return undefined
  const { applications, owned, outside } = registerSummary
  const words = [
    plural(s, { one: 'register.applicationsOne', other: 'register.applicationsOther' }, applications),
    plural(s, { one: 'register.ownedOne', other: 'register.ownedOther' }, owned),
    plural(s, { one: 'register.outsideOne', other: 'register.outsideOther' }, outside),
  ]
  return { count: String(applications), words: words.join(' · ') }
}

import { grouped } from '#renderer/model/lists/grouped.ts'
import type { RegisterRow } from '#renderer/model/registers/registerRows.ts'
import { registerSummary, technologySummary } from '#renderer/model/registers/registerSummary.ts'
import type { TechnologyRow } from '#renderer/model/registers/technologyRows.ts'
import type { Translate } from '#shared/words/interpolate.ts'
import { plural } from '#shared/words/translate.ts'

export interface RegisterRows {
  readonly applications: readonly RegisterRow[]
  readonly technology: readonly TechnologyRow[]
}

/** How much a tab covers, and what in it needs somebody. */
export function coverageSentence(
  tab: 'applications' | 'platforms' | 'services',
  { applications, technology }: RegisterRows,
  scopes: number,
  t: Translate,
): string {
  if (tab === 'applications') return applicationsCovered(applications, scopes, t)

  const counts = technologySummary(technology)
  if (counts[tab] === 0) return t('register.nothingYet')
  if (tab === 'services') {
    const { services, shared, unrealised, offeredNotShared } = counts
    const parts = [
      plural(t, { one: 'techRegister.servicesOne', other: 'techRegister.servicesOther' }, services),
      plural(t, { one: 'techRegister.sharedOne', other: 'techRegister.sharedOther' }, shared),
      unrealised > 0 &&
        plural(t, { one: 'techRegister.unrealisedOne', other: 'techRegister.unrealisedOther' }, unrealised),
      offeredNotShared > 0 &&
        plural(t, { one: 'techRegister.offeredOne', other: 'techRegister.offeredOther' }, offeredNotShared),
    ]
    return `${parts.filter(Boolean).join(', ')}.`
  }
  const what = plural(
    t,
    { one: 'techRegister.platformsOne', other: 'techRegister.platformsOther' },
    counts.platforms,
  )
  const outside = technology.filter((row) => row.kind === 'platform' && row.outside).length
  return outside > 0 ? t('register.platformsOutside', { what, outside }) : `${what}.`
}

function applicationsCovered(rows: readonly RegisterRow[], scopes: number, t: Translate): string {
  if (rows.length === 0) return t('register.nothingYet')
  const counts = registerSummary(rows)
  const byScope = grouped(rows, ({ master }) => (master === undefined ? [] : [master]))
  const most = Math.max(0, ...Array.from(byScope.values(), (kept) => kept.length))
  const what = plural(
    t,
    { one: 'register.applicationsOne', other: 'register.applicationsOther' },
    counts.applications,
  )
  const parts = [
    scopes === 1
      ? `${what}.`
      : t(most === rows.length ? 'register.coverAll' : 'register.coverMost', {
          what,
          most,
          kept: byScope.size,
          scopes,
        }),
    ...LACKING.flatMap(({ of, words }) => (counts[of] > 0 ? [plural(t, words, counts[of])] : [])),
    ...WRONG.flatMap(({ of, words }) => (counts[of] > 0 ? [`${plural(t, words, counts[of])}.`] : [])),
  ]
  return parts.join(' ')
}

const LACKING = [
  { of: 'outside', words: { one: 'register.coverOutsideOne', other: 'register.coverOutsideOther' } },
  { of: 'unowned', words: { one: 'register.coverUnownedOne', other: 'register.coverUnownedOther' } },
] as const

const WRONG = [
  { of: 'definedTwice', words: { one: 'register.definedTwiceOne', other: 'register.definedTwiceOther' } },
  { of: 'unattributed', words: { one: 'register.unattributedOne', other: 'register.unattributedOther' } },
  { of: 'stale', words: { one: 'register.staleOne', other: 'register.staleOther' } },
] as const

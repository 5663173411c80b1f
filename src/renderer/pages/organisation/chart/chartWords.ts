import { formatDay } from '#renderer/model/days/dayWords.ts'
import type { ChartUnit } from '#renderer/model/organisation/chartReading.ts'
import { transitionLabel } from '#renderer/model/plans/planStatus.ts'
import type { UnitViews } from '#renderer/model/treeIndex/unitViewsHere.ts'
import type { Translate } from '#shared/words/interpolate.ts'
import type { Language } from '#shared/words/languages.ts'
import { plural } from '#shared/words/translate.ts'

/** As many served scopes are named; of more the first two. */
const SERVES_NAMED = 3

export interface UnitBadge {
  readonly key: 'begins' | 'ended' | 'ends' | 'serves'
  readonly text: string
  /** Where the text leaves something out. */
  readonly full?: string
}

interface BadgeAround {
  readonly t: Translate
  readonly language: Language
  readonly today: string
  /** The day shown. */
  readonly day: string
  readonly plans: ReturnType<UnitViews['plansOf']>
  nameOfScope(path: string): string
}

export function unitBadges(unit: ChartUnit, around: BadgeAround): readonly UnitBadge[] {
  const { t, language, today, day, plans } = around
  const { begins, ends, ended } = unit
  const dated = (
    key: UnitBadge['key'],
    on: string,
    words: { readonly plain: string; readonly by: string },
    plan = plans.retires,
  ) => {
    const shown = formatDay(on, language)
    const text = plan
      ? t(words.by, { day: shown, plan: transitionLabel(plan) })
      : t(words.plain, { day: shown })
    return [{ key, text }]
  }
  return [
    ...servesBadge(unit, around),
    ...(begins !== undefined && begins > today
      ? dated('begins', begins, { plain: 'chart.begins', by: 'chart.beginsBy' }, plans.introduces)
      : []),
    ...(ends !== undefined && ended
      ? dated('ended', ends, { plain: 'chart.ended', by: 'chart.endedBy' })
      : []),
    ...(ends !== undefined && !ended && ends >= day
      ? dated('ends', ends, { plain: 'chart.ends', by: 'chart.endsBy' })
      : []),
  ]
}

function servesBadge({ serves }: ChartUnit, { t, nameOfScope }: BadgeAround): readonly UnitBadge[] {
  if (serves.length < 2) return []
  const names = serves.map(nameOfScope)
  const full = names.join(' · ')
  if (names.length <= SERVES_NAMED) return [{ key: 'serves', text: t('chart.serves', { names: full }) }]
  const [first, second, ...others] = names
  const text = t('chart.servesMore', { names: `${first} · ${second}`, count: others.length })
  return [{ key: 'serves', text, full }]
}

/** How much stands in units. */
export interface UnitCounts {
  readonly units: number
  readonly people: number
  readonly vacant: number
  readonly findings: number
}

export interface CountWords {
  readonly key: keyof UnitCounts
  readonly text: string
  /** Somebody has to do something about it. */
  readonly warn: boolean
}

const COUNTS: readonly (Pick<CountWords, 'key' | 'warn'> & {
  readonly one: string
  readonly other: string
})[] = [
  { key: 'units', warn: false, one: 'chart.rollUnitsOne', other: 'chart.rollUnitsOther' },
  { key: 'people', warn: false, one: 'chart.rollPeopleOne', other: 'chart.rollPeopleOther' },
  { key: 'vacant', warn: true, one: 'chart.rollVacantOne', other: 'chart.rollVacantOther' },
  { key: 'findings', warn: true, one: 'chart.rollFindingsOne', other: 'chart.rollFindingsOther' },
]

/** What stands in units, in words: units and people always, the rest where there is any. */
export function countWords(counts: Partial<UnitCounts>, t: Translate): readonly CountWords[] {
  return COUNTS.flatMap(({ key, warn, one, other }) => {
    const count = counts[key]
    if (count === undefined || (warn && count === 0)) return []
    return [{ key, warn, text: plural(t, { one, other }, count) }]
  })
}

import type { FilterField } from '#renderer/kit/list/filterChoices.ts'
import type { ListGroup } from '#renderer/kit/list/listRows.ts'
import { listed, type ListView } from '#renderer/kit/list/listView.ts'
import type { Principle, PrincipleReference } from '#renderer/model/kinds/principle.ts'
import { groupedPrinciples } from '#renderer/model/principles/groupedPrinciples.ts'
import { isStanding } from '#renderer/model/principles/principleRefusal.ts'
import type { FoundPrinciple } from '#renderer/model/principles/suggestPrinciples.ts'
import { printedNumber } from '#renderer/records/citations/printedNumber.ts'
import type { PrinciplesAccess } from '#renderer/records/principles/principlesAccess.ts'
import { PRINCIPLE_STATUS_WORD, REGIME_WORD, wordOf } from '#renderer/records/principles/principleWords.ts'
import { PRINCIPLE_REGIMES, PRINCIPLE_STATUSES } from '#shared/vocabulary.ts'
import type { Translate } from '#shared/words/interpolate.ts'

export const rowId = ({ scope, id }: PrincipleReference): string => `${scope}#${id}`

export const refOf = ({ scope, principle }: FoundPrinciple): PrincipleReference => ({
  scope,
  id: principle.id,
})

const withRetired = ({ filters }: ListView) => filters['status']?.includes('retired') ?? false

/** What the open scope keeps itself, then what holds here from elsewhere. */
export function allPrinciples({ here, own, inForce }: PrinciplesAccess): readonly FoundPrinciple[] {
  const { principles, groups } = own(here)
  return [
    ...principles.filter(isStanding).map((principle) => ({ scope: here, principle, groups })),
    ...inForce().filter(({ scope }) => scope !== here),
  ]
}

/** Those that a list shows when nothing is looked for. */
export function countable(all: readonly FoundPrinciple[], view: ListView): number {
  return withRetired(view) ? all.length : all.filter(({ principle }) => principle.status !== 'retired').length
}

/** The scope's own principles under their groups, then those of each scope that holds here too. */
export function principleSections(
  access: PrinciplesAccess,
  all: readonly FoundPrinciple[],
  view: ListView,
  t: Translate,
): readonly ListGroup[] {
  const { here, own, nameOfScope, sourceOf } = access
  const kept = listed(all, view, {
    words: ({ principle }) => [
      printedNumber(principle),
      principle.title,
      principle.statement,
      ...(principle.keywords ?? []),
      ...principle.aspects.flatMap(({ number, text }) => [printedNumber(principle, number), text]),
    ],
    filterBy: {
      status: ({ principle }) => principle.status,
      regime: ({ principle }) => principle.regime,
      group: ({ principle }) => principle.groups,
    },
  })
    .flatMap(({ rows }) => rows)
    .filter(({ principle }) => principle.status !== 'retired' || withRetired(view))

  const rowsOf = (scope: string, principles: readonly Principle[]) =>
    principles.map((principle) => ({
      id: rowId({ scope, id: principle.id }),
      code: printedNumber(principle),
      text: principle.title,
      note: noteOf(principle, t),
    }))
  const keptIn = (scope: string) =>
    kept.filter((found) => found.scope === scope).map(({ principle }) => principle)
  const elsewhere = [...new Set(kept.map(({ scope }) => scope))].filter((scope) => scope !== here)
  const unfiled =
    elsewhere.length > 0 ? t('principles.keptIn', { scope: nameOfScope(here) }) : t('principles.ungrouped')
  return [
    ...groupedPrinciples(keptIn(here), own(here).groups).map(({ group, principles }) => ({
      id: group?.id ?? '-',
      label: group?.name ?? unfiled,
      rows: rowsOf(here, principles),
    })),
    ...elsewhere.map((scope) => ({
      id: `from:${scope}`,
      label: t(sourceOf(scope) === 'topic' ? 'principles.fromTopicHeading' : 'principles.fromHeading', {
        scope: nameOfScope(scope),
      }),
      rows: rowsOf(
        scope,
        keptIn(scope).toSorted((one, other) => one.number - other.number),
      ),
    })),
  ]
}

/** Says only what is not the ordinary case. */
function noteOf({ status, regime }: Principle, t: Translate): string | undefined {
  const said = [
    status !== 'accepted' && wordOf(PRINCIPLE_STATUS_WORD, status, t),
    regime === 'fixed' && t(REGIME_WORD.fixed),
  ]
  return said.filter(Boolean).join(', ') || undefined
}

export function principleFilters(
  { here, own }: PrinciplesAccess,
  all: readonly FoundPrinciple[],
  t: Translate,
): readonly FilterField[] {
  const { groups } = own(here)
  const count = (holds: (found: FoundPrinciple) => boolean) => all.filter(holds).length
  const fields: FilterField[] = [
    {
      id: 'status',
      label: t('principles.statusFilter'),
      options: PRINCIPLE_STATUSES.map((value) => ({
        value,
        label: t(PRINCIPLE_STATUS_WORD[value]),
        count: count(({ principle }) => principle.status === value),
      })),
    },
    {
      id: 'regime',
      label: t('principles.regimeFilter'),
      options: PRINCIPLE_REGIMES.map((value) => ({
        value,
        label: t(REGIME_WORD[value]),
        count: count(({ principle }) => principle.regime === value),
      })),
    },
  ]
  if (groups.length === 0) return fields
  const group: FilterField = {
    id: 'group',
    label: t('principles.groupFilter'),
    options: groups.map(({ id, name }) => ({
      value: id,
      label: name,
      count: count(({ scope, principle }) => scope === here && principle.groups.includes(id)),
    })),
  }
  return [...fields, group]
}

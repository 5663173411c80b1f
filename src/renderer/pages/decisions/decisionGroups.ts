import type { FilterField, FilterOption } from '#renderer/kit/list/filterChoices.ts'
import type { ListGroup } from '#renderer/kit/list/listRows.ts'
import { listed, type ListView } from '#renderer/kit/list/listView.ts'
import { formatAdrNumber, sortAdrs } from '#renderer/model/decisions/decisions.ts'
import { decisionStanding, STANDING_LABEL, STANDINGS } from '#renderer/model/decisions/decisionStatus.ts'
import type { Decision } from '#renderer/model/kinds/decision.ts'
import type { Element } from '#renderer/model/kinds/element.ts'
import type { PersonNames } from '#renderer/model/people/personNames.ts'
import { byName } from '#shared/order.ts'
import type { Translate } from '#shared/words/interpolate.ts'

import { signerText } from './signerText.ts'

/** Stands for the scope itself among the subjects of decisions. */
export const ABOUT_THE_SCOPE = ':scope'

const NARROW_FROM = 9

export interface ScopeAbove {
  readonly path: string
  readonly name: string
  readonly decisions: readonly Decision[]
}

interface Grouped {
  readonly own: readonly Decision[]
  /** The nearest scope first. */
  readonly above: readonly ScopeAbove[]
  readonly view: ListView
  readonly names: PersonNames
  readonly t: Translate
}

const isLookedThrough = ({ find, filters }: ListView) => find.trim() !== '' || Object.keys(filters).length > 0

/** The scope's decisions by their standing, then those of each scope above. */
export function decisionGroups({ own, above, view, names, t }: Grouped): readonly ListGroup[] {
  const found = (decisions: readonly Decision[], isOwn: boolean) =>
    listed(sortAdrs(decisions), view, {
      words: ({ number, title, body, signers }) => [
        formatAdrNumber(number),
        title,
        body,
        ...signers.map((signer) => signerText(signer, names)),
      ],
      // What is decided above is about no subject of this scope.
      filterBy: { about: ({ subjectId }) => (isOwn ? (subjectId ?? ABOUT_THE_SCOPE) : undefined) },
    }).flatMap(({ rows }) => rows)
  const rowOf = ({ id, number, title }: Decision, note?: string) => ({
    id,
    code: formatAdrNumber(number),
    text: title,
    note,
  })

  const kept = found(own, true)
  const standing = STANDINGS.map((each) => ({
    id: each,
    label: t(STANDING_LABEL[each]),
    rows: kept.filter(({ status }) => decisionStanding(status) === each).map((decision) => rowOf(decision)),
  }))
  const inherited = above.map(({ path, name, decisions }) => ({
    id: `from:${path}`,
    label: t('adr.scopeFrom', { scope: name }),
    rows: found(decisions, false).map((decision) => rowOf(decision, view.find.trim() ? name : undefined)),
  }))
  const isFilled = ({ rows }: ListGroup) => rows.length > 0
  return [...(isLookedThrough(view) ? standing.filter(isFilled) : standing), ...inherited.filter(isFilled)]
}

/** What a decision of the scope can be about besides the scope itself, by name. */
export function subjectsOf(elements: readonly Element[], decisions: readonly Decision[]): readonly Element[] {
  const named = new Set(decisions.map(({ subjectId }) => subjectId))
  return elements
    .filter(({ id, kind }) => kind === 'application' || named.has(id))
    .toSorted((one, other) => byName(one.name, other.name))
}

export function aboutField(
  subjects: readonly Element[],
  decisions: readonly Decision[],
  t: Translate,
): FilterField {
  const counts = new Map<string, number>()
  for (const { subjectId = ABOUT_THE_SCOPE } of decisions) {
    counts.set(subjectId, (counts.get(subjectId) ?? 0) + 1)
  }
  const option = (value: string, label: string, group?: string): FilterOption => ({
    value,
    label,
    word: t('adr.aboutWord', { about: label }),
    count: counts.get(value),
    group,
  })
  const known = new Set([ABOUT_THE_SCOPE, ...subjects.map(({ id }) => id)])
  return {
    id: 'about',
    label: t('adr.aboutField'),
    narrow: subjects.length >= NARROW_FROM,
    options: [
      option(ABOUT_THE_SCOPE, t('adr.aboutScope')),
      ...subjects
        .filter(({ id }) => counts.has(id))
        .map(({ id, name }) => option(id, name, t('adr.aboutWithRecords'))),
      ...subjects
        .filter(({ id }) => !counts.has(id))
        .map(({ id, name }) => option(id, name, t('adr.aboutNone'))),
      ...[...counts.keys()].filter((id) => !known.has(id)).map((id) => option(id, id, t('adr.scopeRemoved'))),
    ],
  }
}

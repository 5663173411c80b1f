import { given } from '#shared/given.ts'
import type { Translate } from '#shared/words/interpolate.ts'
import type { Language } from '#shared/words/languages.ts'

import { DATE_CHECK } from '../checks/checkCatalogue.ts'
import type { Finding } from '../checks/finding.ts'
import { sentenceKey } from '../checks/sentenceKey.ts'
import { formatDay } from '../days/dayWords.ts'
import { INTERACTION_MODE_LABEL, RELATION_LABEL } from '../kinds/relation.ts'
import { ROOT_SCOPE } from '../kinds/scopePaths.ts'
import type { ConwayFinding } from '../organisation/conwayMap.ts'
import type { DateFinding } from '../plans/dateFindings.ts'
import type { TreeIndex } from '../treeIndex/treeIndex.ts'
import type { UnitViews } from '../treeIndex/unitViewsHere.ts'
import { nameIn } from './organisationFinding.ts'

/** The sentence of what was found in the scopes or in the organisation. */
export function findingSentence(
  finding: Finding,
  t: Translate,
  language: Language,
  nameOfScope: (path: string) => string,
  personName?: (id: string) => string,
): string {
  const { key, scopes = [], detail = '', count = 0, limit = 0 } = finding
  return t(sentenceKey(key, finding), {
    name: subjectOf(finding, personName),
    scope: nameOfScope(scopes[0] ?? ROOT_SCOPE),
    // Reporting lines that run in a circle only later end with the day.
    detail: detail
      .split(' · ')
      .map((part) => formatDay(part, language))
      .join(' · '),
    count,
    limit,
  })
}

/** What a finding is about, as people call it. */
export function subjectOf({ name, person }: Finding, personName?: (id: string) => string): string {
  return person !== undefined && personName ? personName(person) : name
}

/** The sentence of what the dates of a scope leave open. */
export function findingWords(finding: DateFinding, t: Translate, language: Language): string {
  const { kind, name, detail, count = 0, relationType } = finding
  return t(sentenceKey(DATE_CHECK[kind], finding), {
    name,
    detail: formatDay(detail, language),
    count,
    type: relationType ? t(RELATION_LABEL[relationType]) : '',
  })
}

/** The sentence of what a Conway map shows. */
export function findingText(finding: ConwayFinding, { at, name }: UnitViews, t: Translate): string {
  if (finding.kind !== 'overLimit') return joiningText(finding, name, t)
  const { unitId, owns: count, limit } = finding
  const detail = nameIn(at.organisation.unitTypes, at.unitAt(unitId)?.type ?? '', '')
  return t('check.unitOverLimit', { name: name(unitId), count, detail, limit })
}

/** Whatever is found of what joins applications and units. */
export type JoiningFinding = Exclude<ConwayFinding, { readonly kind: 'overLimit' }>

export function joiningText(finding: JoiningFinding, name: (id: string) => string, t: Translate): string {
  switch (finding.kind) {
    case 'undeclared': {
      const { flow, from, to } = finding
      const ends = { source: name(flow.sourceId), target: name(flow.targetId) }
      return t('check.interfaceUndeclared', { ...ends, from: name(from), to: name(to) })
    }
    case 'unused': {
      const { sourceId, targetId, mode } = finding.interaction
      const said = t(mode ? INTERACTION_MODE_LABEL[mode] : 'conway.anInteraction')
      return t('check.interactionUnused', { a: name(sourceId), b: name(targetId), mode: said })
    }
    case 'unowned':
      return t('check.applicationUnowned', { name: name(finding.applicationId) })
    case 'ownerNamed':
      return t('check.applicationOwnerNamed', { name: name(finding.applicationId) })
  }
}

/** The name of the element in which another lies. */
export function underOf(lookup: TreeIndex['lookup'], id: string): { readonly under?: string } {
  const parentId = lookup(id)?.parentId
  return given({ under: parentId === undefined ? undefined : lookup(parentId)?.name })
}

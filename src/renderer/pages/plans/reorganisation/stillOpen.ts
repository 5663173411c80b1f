import type { CheckKey } from '#renderer/model/checks/checkCatalogue.ts'
import type { Finding } from '#renderer/model/checks/finding.ts'
import { findingSentence } from '#renderer/model/findings/findingWords.ts'
import { findingsOfOrganisation } from '#renderer/model/findings/organisationFindings.ts'
import { type Canonical, personOf } from '#renderer/model/kinds/holders.ts'
import type { Responsibility } from '#renderer/model/kinds/responsibility.ts'
import { interactionsToDeclare } from '#renderer/model/organisation/interactionsToDeclare.ts'
import {
  type BeforeAndAfter,
  lostAccountability,
  reorganisedUnits,
} from '#renderer/model/organisation/planReorganisation.ts'
import { type UnitTree, unitTree } from '#renderer/model/organisation/reorganisedTrees.ts'
import { conwayInputAround } from '#renderer/model/treeIndex/conwayInputHere.ts'
import type { TreeIndex } from '#renderer/model/treeIndex/treeIndex.ts'
import type { Translate } from '#shared/words/interpolate.ts'
import type { Language } from '#shared/words/languages.ts'

import type { PlanOrganisation } from './usePlanOrganisation.ts'

/** Something that is left to do once a plan has landed. */
export interface OpenLine {
  readonly key: CheckKey
  readonly text: string
  /** One that a check found can be accepted as intended. */
  readonly finding?: Finding
  readonly unitId?: string
  /** The other unit of an interaction. */
  readonly withId?: string
}

interface OpenGiven {
  readonly facts: PlanOrganisation
  readonly days: BeforeAndAfter
  readonly index: TreeIndex
  readonly responsibilities: readonly Responsibility[]
  readonly canonical: Canonical
  readonly t: Translate
  readonly language: Language
  nameOfScope(path: string): string
  personName(id: string): string
}

export function stillOpen(given: OpenGiven): readonly OpenLine[] {
  const { facts, days, index, responsibilities, t } = given
  const { at, indexed, organisation, reorganisation, scope, unitName } = facts
  const lost = lostAccountability(responsibilities, organisation, days).map(({ name }): OpenLine => ({
    key: 'check.accountability',
    text: t('move.lostA', { responsibility: name }),
  }))
  const units = new Set(reorganisedUnits(organisation, reorganisation, days.after))
  const input = conwayInputAround(index, scope, indexed, at, units)
  const interactions = interactionsToDeclare(input, reorganisation, days).map(
    ({ unitId, withId }): OpenLine => ({
      key: 'check.interfaceUndeclared',
      text: t('move.declare', { unit: unitName(unitId), other: unitName(withId) }),
      unitId,
      withId,
    }),
  )
  const lines = [...found(given), ...lost]
  return [
    ...lines.filter(({ text }, place) => lines.findIndex((line) => line.text === text) === place),
    ...interactions,
  ]
}

/** What the checks of the organisation find on the day after, among the units that the plan touches. */
function found({
  facts,
  days,
  canonical,
  t,
  language,
  nameOfScope,
  personName,
}: OpenGiven): readonly OpenLine[] {
  const { at, organisation, roots } = facts
  const standing = flat(unitTree(organisation, days.after, roots))
  const units = new Set(standing.map(({ unit }) => unit.id))
  const people = new Set(
    standing.flatMap(({ holders }) => holders.map((holder) => canonical(personOf(holder)))),
  )
  return findingsOfOrganisation(at, days.after, canonical)
    .filter(({ id, person }) => (person === undefined ? units.has(id) : people.has(canonical(person))))
    .map((finding) => ({
      key: finding.key,
      text: findingSentence(finding, t, language, nameOfScope, personName),
      finding,
      ...(finding.person === undefined && { unitId: finding.id }),
    }))
}

const flat = (trees: readonly UnitTree[]): readonly UnitTree[] =>
  trees.flatMap((tree) => [tree, ...flat(tree.children)])

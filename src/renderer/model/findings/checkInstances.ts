import { given } from '#shared/given.ts'
import { byName } from '#shared/order.ts'
import type { Translate } from '#shared/words/interpolate.ts'
import type { Language } from '#shared/words/languages.ts'

import type { CheckKey } from '../checks/checkCatalogue.ts'
import type { Finding } from '../checks/finding.ts'
import { provable } from '../checks/provable.ts'
import { recordsById } from '../kinds/remembered.ts'
import { isWithinScope } from '../kinds/scopePaths.ts'
import { grouped } from '../lists/grouped.ts'
import { conwayMap } from '../organisation/conwayMap.ts'
import type { ModelAt } from '../repositories/readScopes.ts'
import { conwayInputHere } from '../treeIndex/conwayInputHere.ts'
import { platformTreeOf } from '../treeIndex/platformTreeOf.ts'
import type { TreeIndex } from '../treeIndex/treeIndex.ts'
import { unitViewsHere } from '../treeIndex/unitViewsHere.ts'
import { checkMarkScope, conwaySubject } from './checkMarkScope.ts'
import { datesChecked } from './datesChecked.ts'
import { type AnyFinding, findingCheck } from './findingKeys.ts'
import { elementPage, findingPlace, type FindingPlace, findingTarget } from './findingTarget.ts'
import { findingSentence, findingText, findingWords, subjectOf } from './findingWords.ts'
import { operatingModelFindings } from './operatingModelFindings.ts'
import { registerFindings } from './registerFindings.ts'

/** One finding as a person goes through them. */
export interface CheckInstance {
  readonly key: CheckKey
  /** The same for the same trouble, so that a place can name it. */
  readonly id: string
  readonly scope: string
  /** The scope whose dates were checked. */
  readonly checkedIn?: string
  readonly finding: AnyFinding
  readonly text: string
  /** Where it is put right. */
  readonly opens?: FindingPlace
  /** The record that it is about, with its name and that of the element in which it lies. */
  readonly about?: string
  readonly subject?: string
  readonly under?: string
  /** The name of the role or of the unit type that it is about. */
  readonly role?: string
  readonly unitType?: string
}

export interface LookedAt {
  /** The scope whose home is shown: all that is found in it and below counts. */
  readonly home: string
  readonly index: TreeIndex
  readonly models: readonly ModelAt[]
  /** What the checks of the whole tree find, by scope. */
  readonly treeFindings: ReadonlyMap<string, readonly Finding[]>
  /** What only the model of the scope that is open could tell. */
  readonly openFindings?: readonly Finding[]
  readonly today: string
  readonly t: Translate
  readonly language: Language
  nameOfScope(path: string): string
  personName?(id: string): string
}

/** All that the checks find in a scope and below. */
export function treeInstances(looked: LookedAt): readonly CheckInstance[] {
  const found = findingsWithin(looked)
  const overLimit = new Set(found.flatMap(({ key, id }) => (key === 'check.unitOverLimit' ? [id] : [])))
  const instances = [
    ...fromTree(looked, found),
    ...fromDates(looked),
    // The checks of the organisation tell that of a unit too.
    ...fromConway(looked).filter(
      ({ key, about = '' }) => key !== 'check.unitOverLimit' || !overLimit.has(about),
    ),
  ]
  return Array.from(
    grouped(provable(instances, looked.index.unread()), ({ id }) => [id]),
    ([, [instance]]) => instance,
  )
}

function findingsWithin({
  home,
  index,
  treeFindings,
  openFindings = [],
  today,
}: LookedAt): readonly Finding[] {
  return [
    ...[...treeFindings.values()].flat(),
    ...openFindings,
    ...registerFindings(index),
    ...operatingModelFindings(index.operatingModel(), today),
  ].filter(({ scope }) => isWithinScope(scope, home))
}

const OF_A_ROLE: ReadonlySet<CheckKey> = new Set<CheckKey>([
  'check.roleVacant',
  'check.roleOverMax',
  'check.assignmentEnded',
  'check.assignmentOrphaned',
])
const OF_A_TYPE: ReadonlySet<CheckKey> = new Set<CheckKey>([
  'check.unitMisplaced',
  'check.unitSpans',
  'check.unitOverLimit',
  'check.unitTypeEnded',
])

function fromTree(
  { home, index, t, nameOfScope, personName }: LookedAt,
  found: readonly Finding[],
): readonly CheckInstance[] {
  return found
    .map((finding): CheckInstance => {
      const { key, scope, id, fields, detail } = finding
      return {
        key,
        id: [key, scope, id, ...(fields ? [fields.join(',')] : [])].join('|'),
        scope,
        finding,
        text: findingSentence(finding, t, nameOfScope, personName),
        opens: findingPlace(finding, index, home),
        about: id,
        subject: subjectOf(finding, personName),
        ...underOf(index, id),
        ...(detail && OF_A_ROLE.has(key) && { role: detail }),
        ...(detail && OF_A_TYPE.has(key) && { unitType: detail }),
      }
    })
    .toSorted((one, other) => byName(one.scope, other.scope) || byName(one.text, other.text))
}

function fromDates({ home, index, models, today, t, language }: LookedAt): readonly CheckInstance[] {
  const platformTree = platformTreeOf(index)
  return (
    models
      .filter(({ path }) => isWithinScope(path, home))
      // They come as they were read.
      .toSorted((one, other) => byName(one.path, other.path))
      .flatMap(({ path: scope, model }) =>
        datesChecked(model, today, platformTree).map((finding): CheckInstance => {
          const { kind, id, name, detail, relationType = '' } = finding
          const page = findingTarget(finding, model)
          // Several containers of one application may stand on platforms that go first.
          const apart = kind === 'platformRetiresFirst' ? [detail, relationType] : []
          return {
            key: findingCheck(finding),
            id: [kind, scope, id, ...apart].join('|'),
            scope,
            checkedIn: scope,
            finding,
            text: findingWords(finding, t, language),
            ...(page && { opens: { scope, ...page } }),
            ...(page?.page === 'element' && given({ about: page.id })),
            subject: name,
          }
        }),
      )
  )
}

function fromConway({ home, index, models, today, t }: LookedAt): readonly CheckInstance[] {
  // Where the scope itself would not read, the others still tell what they know.
  const { model } = models.find(({ path }) => path === home) ?? { model: { elements: [], relations: [] } }
  const here = unitViewsHere(index, home, model)
  const { units } = here.at.organisation
  const isHere = (unitId: string) => {
    const unit = recordsById(units).get(unitId)
    return unit !== undefined && here.includes(unit)
  }
  return conwayMap(conwayInputHere(index, home, model, here, today), today).findings.flatMap(
    (finding): readonly CheckInstance[] => {
      // A map knows the interactions of all units.
      const { kind } = finding
      if (kind === 'unused' && ![finding.interaction.sourceId, finding.interaction.targetId].some(isHere))
        return []

      const key = findingCheck(finding)
      const about = conwaySubject(finding)
      const keptIn = here.scopeOf(about)
      const row = kind === 'undeclared' ? finding.flow.id : kind === 'unused' ? finding.interaction.id : ''
      return [
        {
          key,
          id: [key, about, row].join('|'),
          scope: checkMarkScope(index, finding) ?? keptIn ?? home,
          finding,
          text: findingText(finding, here, t),
          ...(keptIn !== undefined && { opens: { scope: keptIn, ...elementPage(key, about) } }),
          about,
          subject: here.name(about),
          ...underOf(index, about),
        },
      ]
    },
  )
}

function underOf(index: TreeIndex, id: string): { readonly under?: string } {
  const parentId = index.lookup(id)?.parentId
  return given({ under: parentId === undefined ? undefined : index.lookup(parentId)?.name })
}

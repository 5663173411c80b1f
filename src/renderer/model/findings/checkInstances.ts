import { given } from '#shared/given.ts'
import { byName } from '#shared/order.ts'
import type { Language } from '#shared/words/languages.ts'

import type { CheckKey } from '../checks/checkCatalogue.ts'
import type { Finding } from '../checks/finding.ts'
import { provable } from '../checks/provable.ts'
import { isWithinScope } from '../kinds/scopePaths.ts'
import { grouped } from '../lists/grouped.ts'
import { applicationOn } from '../organisation/conwayApplications.ts'
import { findings } from '../plans/dateFindings.ts'
import { applicationNames } from '../treeIndex/applicationNames.ts'
import { platformTreeOf } from '../treeIndex/platformTreeOf.ts'
import { readEachScope } from '../treeIndex/readEachScope.ts'
import { applicationsShown, conwayInstances, type HomeLookedAt } from './conwayInstances.ts'
import { type AnyFinding, findingCheck } from './findingKeys.ts'
import { findingPlace, type FindingPlace, findingTarget } from './findingTarget.ts'
import { findingSentence, findingWords, subjectOf, underOf } from './findingWords.ts'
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

export interface LookedAt extends HomeLookedAt {
  /** What the checks of the whole tree find, by scope. */
  readonly treeFindings: ReadonlyMap<string, readonly Finding[]>
  /** What only the model of the scope that is open could tell. */
  readonly openFindings?: readonly Finding[]
  readonly language: Language
  nameOfScope(path: string): string
  personName?(id: string): string
}

/** All that the checks find in a scope and below. */
export function treeInstances(asked: LookedAt): readonly CheckInstance[] {
  // The scopes come as they were read.
  const looked = { ...asked, models: asked.models.toSorted((one, other) => byName(one.path, other.path)) }
  const instances = [
    ...fromTree(looked, findingsWithin(looked)),
    ...fromDates(looked),
    ...conwayInstances(looked),
  ]
  const nameInList = applicationNames(looked.index, looked)
  return Array.from(
    grouped(provable(instances, looked.index.unread()), ({ id }) => [id]),
    ([, [instance]]) => {
      const { about: id, subject: name = '' } = instance
      const subject = id && nameInList({ id, name })
      return subject && subject !== name ? { ...instance, subject } : instance
    },
  )
}

function findingsWithin({
  home,
  index,
  treeFindings,
  openFindings = [],
  today,
}: LookedAt): readonly Finding[] {
  const isShown = applicationsShown({ home, index, today })
  const ownsHere = (unitId: string) =>
    index
      .register()
      .some((entry) => entry.partyId === unitId && applicationOn(entry, today) && isShown(entry.id))
  return [
    ...[...treeFindings.values()].flat(),
    ...openFindings,
    ...registerFindings(index, today),
    ...operatingModelFindings(index.operatingModel(), today),
  ].filter(
    ({ key, scope, id }) => isWithinScope(scope, home) || (key === 'check.unitOverLimit' && ownsHere(id)),
  )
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
  { home, index, t, language, nameOfScope, personName }: LookedAt,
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
        text: findingSentence(finding, t, language, nameOfScope, personName),
        opens: findingPlace(finding, index, home),
        about: id,
        subject: subjectOf(finding, personName),
        ...underOf(index.lookup, id),
        ...(detail && OF_A_ROLE.has(key) && { role: detail }),
        ...(detail && OF_A_TYPE.has(key) && { unitType: detail }),
      }
    })
    .toSorted((one, other) => byName(one.scope, other.scope) || byName(one.text, other.text))
}

function fromDates({ home, index, models, today, t, language }: LookedAt): readonly CheckInstance[] {
  const here = models.filter(({ path }) => isWithinScope(path, home))
  return datesRead(here, index, { today, t, language }).flat()
}

type DatesAsked = Pick<LookedAt, 'today' | 't' | 'language'>

const datesRead = readEachScope(({ path: scope, model }, lookup, { today, t, language }: DatesAsked) =>
  findings({ model, today, platformTree: platformTreeOf({ lookup }) }).map((finding): CheckInstance => {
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

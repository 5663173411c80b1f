import { readOnce } from '#shared/readOnce.ts'
import type { Translate } from '#shared/words/interpolate.ts'

import type { Relation } from '../kinds/relation.ts'
import { recordsById } from '../kinds/remembered.ts'
import { isWithinScope } from '../kinds/scopePaths.ts'
import { conwayApplication } from '../organisation/conwayApplications.ts'
import { conwayLines } from '../organisation/conwayLines.ts'
import { ownerlessAmong, undeclaredAmong } from '../organisation/conwayMap.ts'
import { type ConwayInput, conwayUnits, ownersAmong } from '../organisation/conwayOwners.ts'
import type { ModelAt } from '../repositories/readScopes.ts'
import { ownersShown } from '../treeIndex/conwayInputHere.ts'
import { organisationAt } from '../treeIndex/organisationAt.ts'
import { readEachScope } from '../treeIndex/readEachScope.ts'
import type { TreeIndex } from '../treeIndex/treeIndex.ts'
import { belongsTo } from '../treeIndex/unitViewsHere.ts'
import { conwaySubject } from './checkMarkScope.ts'
import { findingCheck } from './findingKeys.ts'
import { elementPage } from './findingTarget.ts'
import { type JoiningFinding, joiningText, underOf } from './findingWords.ts'

export interface HomeLookedAt {
  /** The scope whose home is shown: all that is found in it and below counts. */
  readonly home: string
  readonly index: TreeIndex
  readonly models: readonly ModelAt[]
  readonly today: string
  readonly t: Translate
}

interface Given
  extends Pick<ConwayInput, 'units' | 'moves' | 'interactions'>, Pick<HomeLookedAt, 'today' | 't'> {}

/** What a home's Conway map finds, but for units over their limit, of which the checks of the organisation tell. */
export function conwayInstances({ home, index, models, today, t }: HomeLookedAt) {
  const at = organisationAt(index)
  const { units, moves = [] } = at.organisation
  const read = foundInScopes(models, index, {
    units,
    moves,
    interactions: models.flatMap(interactionsIn),
    today,
    t,
  })

  const includes = belongsTo(home, at)
  const isHere = (unitId: string) => {
    const unit = recordsById(units).get(unitId)
    return unit !== undefined && includes(unit)
  }
  const isShown = applicationsShown({ home, index, today })
  const used = new Set(read.flatMap((each) => each.used))
  return read
    .flatMap(({ instances }) => instances)
    .filter(({ finding }) => {
      switch (finding.kind) {
        case 'undeclared':
          return endsOf(finding.flow).every(isShown)
        case 'unused':
          return !used.has(finding.interaction.id) && endsOf(finding.interaction).some(isHere)
        case 'unowned':
        case 'ownerNamed':
          return isShown(finding.applicationId)
      }
    })
}

/** Whether a home shows an application: one that is kept in its scope or below, or that its units own. */
export function applicationsShown({ home, index, today }: Pick<HomeLookedAt, 'home' | 'index' | 'today'>) {
  const at = organisationAt(index)
  let owners: ReadonlySet<string> | undefined
  return (applicationId: string): boolean => {
    const { master, partyId } = index.lookup(applicationId) ?? {}
    if (master !== undefined && isWithinScope(master, home)) return true
    owners ??= ownersShown({ at, includes: belongsTo(home, at) }, today)
    return partyId !== undefined && owners.has(partyId)
  }
}

const endsOf = ({ sourceId, targetId }: Relation) => [sourceId, targetId]

const interactionsIn = readOnce(({ model }: ModelAt) =>
  model.relations.filter(({ type }) => type === 'interacts'),
)
const unitsOf = readOnce((given: Given) => conwayUnits(given, given.today))

const foundInScopes = readEachScope((scope, lookup, given: Given) => {
  const { path, model } = scope
  const among = unitsOf(given)
  const flows = model.relations.filter(({ type }) => type === 'flow')
  const own = model.elements.filter(({ id, kind }) => kind === 'application' && lookup(id)?.master === path)
  const shown = new Set([...own.map(({ id }) => id), ...flows.flatMap(endsOf)])
  const owners = ownersAmong(
    among,
    [...shown].flatMap((id) => {
      const entry = lookup(id)
      return entry?.kind === 'application' && entry.master !== undefined ? conwayApplication(entry) : []
    }),
  )
  const { lines, used } = conwayLines(flows, owners)
  const inForce = recordsById(among.interactions)
  const findings: readonly JoiningFinding[] = [
    ...undeclaredAmong(lines),
    ...interactionsIn(scope)
      .filter(({ id }) => inForce.has(id))
      .map((interaction) => ({ kind: 'unused' as const, interaction })),
    ...ownerlessAmong(owners).filter(({ applicationId }) => lookup(applicationId)?.master === path),
  ]
  return {
    used: Array.from(used, ({ id }) => id),
    instances: findings.map((finding) => instanceOf(finding, path, lookup, given.t)),
  }
})

function instanceOf(finding: JoiningFinding, scope: string, lookup: TreeIndex['lookup'], t: Translate) {
  const key = findingCheck(finding)
  const about = conwaySubject(finding)
  const row = 'flow' in finding ? finding.flow.id : 'interaction' in finding ? finding.interaction.id : ''
  const name = (id: string) => lookup(id)?.name ?? id
  const keptIn = lookup(about)?.master
  return {
    key,
    id: [key, about, row].join('|'),
    scope,
    finding,
    text: joiningText(finding, name, t),
    ...(keptIn !== undefined && { opens: { scope: keptIn, ...elementPage(key, about) } }),
    about,
    subject: name(about),
    ...underOf(lookup, about),
  }
}

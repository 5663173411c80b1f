import { CHECK_CATALOGUE, DATE_CHECK } from '#renderer/model/checks/checkCatalogue.ts'
import { provable } from '#renderer/model/checks/provable.ts'
import type { PlatformTree } from '#renderer/model/elements/hosting.ts'
import { findingTarget } from '#renderer/model/findings/findingTarget.ts'
import type { Relation } from '#renderer/model/kinds/relation.ts'
import { recordsById } from '#renderer/model/kinds/remembered.ts'
import type { Transition } from '#renderer/model/kinds/transition.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'
import { grouped } from '#renderer/model/lists/grouped.ts'
import { type DateFinding, findings } from '#renderer/model/plans/dateFindings.ts'
import { portProgress, portsOf } from '#renderer/model/plans/interfacePorts.ts'
import { transitionDays } from '#renderer/model/plans/planDays.ts'
import type { Initiative } from '#renderer/model/treeIndex/treeIndex.ts'

import { type ConnectionGroups, connectionGroups } from './connectionsByPlan.ts'
import { type ElementTrack, type RoadmapReading, roadmapOf, type TrackedElement } from './roadmapOf.ts'
import { shadowRunOf } from './shadowRun.ts'

/** A plan of the scope, with what its row says of it. */
export interface PlanTrack {
  readonly plan: Transition
  /** How many of the interfaces that it moves have a day. */
  readonly ported: { readonly done: number; readonly total: number }
  readonly run: ReturnType<typeof shadowRunOf>
}

/** Several containers of one application may stand on platforms that go first, and each is a finding. */
export function keyOfFinding({ kind, id, detail, relationType }: DateFinding): string {
  return [kind, id, detail, relationType].join('|')
}

export type RowMarkKind = 'fix' | 'review'

/** All that the roadmap reads off the model. None of it depends on the days in view. */
export interface RoadmapFacts extends Pick<RoadmapReading, 'relations' | 'tracks'> {
  readonly plans: readonly PlanTrack[]
  readonly below: readonly Initiative[]
  readonly groups: ConnectionGroups
  readonly held: ReadonlyMap<string, TrackedElement>
  readonly findings: readonly DateFinding[]
  /** The findings that lead to a plan or an element, by its id. */
  readonly leadingTo: ReadonlyMap<string, readonly DateFinding[]>
  /** Every day that has to be in sight when all is fitted in. */
  readonly dates: readonly string[]
}

interface RoadmapGiven {
  readonly model: StoredModel
  readonly today: string
  readonly platformTree: PlatformTree
  /** The scopes that would not read. */
  readonly unread: readonly string[]
  readonly below: readonly Initiative[]
  /** Whether what initiatives below change has rows of its own. */
  readonly showsBelow: boolean
}

export function roadmapFacts(given: RoadmapGiven): RoadmapFacts {
  const { model, today, platformTree, unread, below, showsBelow } = given
  const { relations, tracks, transitions } = roadmapOf(
    model,
    today,
    showsBelow ? below : below.map((initiative) => ({ ...initiative, elements: [] })),
  )
  const held = recordsById(model.elements)
  const moving = transitions.map((plan) => ({ plan, ports: portsOf(model, plan) }))
  const found = provable(
    findings({ model, today, platformTree }).map((finding) => ({ key: DATE_CHECK[finding.kind], finding })),
    unread,
  ).map(({ finding }) => finding)
  return {
    tracks,
    relations,
    below,
    held,
    plans: moving.map(({ plan, ports }) => ({
      plan,
      ported: portProgress(ports),
      run: shadowRunOf(held, plan),
    })),
    groups: connectionGroups(moving, relations),
    findings: found,
    leadingTo: grouped(found, (finding) => {
      const id = findingTarget(finding, model)?.id
      return id === undefined ? [] : [id]
    }),
    dates: [
      ...tracks.flatMap(({ element }) => Object.values(element.lifecycleDates ?? {})),
      ...relations.flatMap(({ relation: { validFrom = '', validUntil = '' } }) => [validFrom, validUntil]),
      ...[...transitions, ...below.map(({ transition }) => transition)].flatMap(transitionDays),
    ],
  }
}

export function markOf(findings: readonly DateFinding[] | undefined): RowMarkKind | undefined {
  if (!findings) return undefined
  return findings.some(({ kind }) => CHECK_CATALOGUE[DATE_CHECK[kind]].weight === 'fix') ? 'fix' : 'review'
}

/** The rows of what a plan changes and moves. */
export function relatedTo({ plans, groups }: RoadmapFacts, id: string | undefined): ReadonlySet<string> {
  const plan = plans.find((each) => each.plan.id === id)?.plan
  const moved = groups.byPlan.find((group) => group.plan === plan)
  return new Set([
    ...(plan?.elements.map(({ elementId }) => elementId) ?? []),
    ...[...(moved?.ending ?? []), ...(moved?.starting ?? [])].map(({ relation }) => relation.id),
  ])
}

/** No id of the scope itself has this form. */
export function initiativeId({ scope, transition }: Pick<Initiative, 'scope' | 'transition'>): string {
  return `${scope}/${transition.id}`
}

/** The record that was picked, where it is still there. */
export type PickedRecord =
  | { readonly kind: 'plan'; readonly track: PlanTrack }
  | { readonly kind: 'element'; readonly element: TrackedElement; readonly below: ElementTrack['below'] }
  | { readonly kind: 'connection'; readonly relation: Relation }
  | { readonly kind: 'initiative'; readonly initiative: Initiative }

export function pickedRecord(
  { plans, tracks, held, below }: RoadmapFacts,
  relations: readonly Relation[],
  id: string,
): PickedRecord | undefined {
  const plan = plans.find((each) => each.plan.id === id)
  if (plan) return { kind: 'plan', track: plan }
  const track = tracks.find(({ element }) => element.id === id)
  const element = held.get(id) ?? track?.element
  if (element) return { kind: 'element', element, below: held.has(id) ? undefined : track?.below }
  const relation = relations.find((each) => each.id === id)
  if (relation) return { kind: 'connection', relation }
  const initiative = below.find((each) => initiativeId(each) === id)
  return initiative && { kind: 'initiative', initiative }
}

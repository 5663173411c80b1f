import { byId, byName } from '#shared/order.ts'

import type { Command } from '../commands/command.ts'
import { unitOn } from '../kinds/inForce.ts'
import { type EndingRole, rolesEndedBy } from '../organisation/rolesEnded.ts'
import { isServable } from '../organisation/servedScopes.ts'
import { typeOfUnit } from '../organisation/slots.ts'
import type { PlannedMove } from '../organisation/unitMoves.ts'
import { isUnit, unitsBelow } from '../organisation/units.ts'
import { mayHaveParent, parentTypeOf } from '../organisation/unitTypePlaces.ts'
import { deletionSteps, survivingParent } from './deletionSteps.ts'
import type { Actor, DeletionWorld, OwnedElement } from './deletionWorld.ts'

/** Where the units inside go: up to what stays above, into another unit of the same type, or away too. */
export type UnitsChoice = 'up' | 'delete' | `into:${string}`

/** What deleting units takes with it, in every scope, and the steps that do it. */
export interface UnitDeletionPlan {
  readonly units: readonly Actor[]
  /** The actors right inside them. */
  readonly inside: readonly Actor[]
  readonly up: {
    /** Absent for the top. */
    readonly parentId?: string
    /** Whether everything inside may sit there. */
    readonly fits: boolean
  }
  /** The units into which what is inside could go. */
  readonly into: readonly Actor[]
  readonly initial: UnitsChoice
  readonly choice: UnitsChoice
  /** Everything below the units. */
  readonly below: readonly Actor[]
  readonly roles: readonly EndingRole[]
  readonly earlierAssignments: number
  /** The applications that lose their owner. */
  readonly applications: readonly OwnedElement[]
  readonly serves: readonly string[]
  /** How many elements the units are assigned to. */
  readonly responsibleFor: number
  /** What plans were still to put into the units. */
  readonly movesInto: readonly PlannedMove[]
  /** The plans that bring the units in, move them or take them away. */
  readonly plans: readonly PlannedMove['plan'][]
  readonly steps: ReadonlyMap<string, readonly Command[]>
}

/** Nothing where no unit of the open scope is among the elements. */
export function unitDeletion(
  world: DeletionWorld,
  elementIds: Iterable<string>,
  asked?: UnitsChoice,
  today?: string,
): UnitDeletionPlan | undefined {
  const { actors, scope } = world
  const deleted = new Set(elementIds)
  const units = actors.filter((actor) => actor.scope === scope && deleted.has(actor.id) && isUnit(actor))
  const [first] = units
  if (!first) return undefined

  const unitIds = new Set(units.map(({ id }) => id))
  const inside = actors.filter(({ id, parentId = '' }) => unitIds.has(parentId) && !deleted.has(id))
  const parentId = survivingParent(actors, inside[0] ?? first, deleted)
  const fits = inside.every((actor) => mayGoUnder(world, actor, survivingParent(actors, actor, deleted)))
  const into = units.length === 1 ? othersOfType(actors, first, today) : []
  const initial: UnitsChoice = inside.length === 0 || fits || !into[0] ? 'up' : `into:${into[0].id}`

  const target = asked && intoOf(asked)
  const isOffered = target === undefined || into.some(({ id }) => id === target)
  const choice = asked && isOffered ? asked : initial
  const below = descendantsOf(actors, unitIds).filter(({ id }) => !deleted.has(id))
  const going = [...units, ...(choice === 'delete' ? below : [])]

  const { roles, earlier } = rolesEndedBy(world.assignments, idsOf(going), today)
  const assigned = going.flatMap(({ id }) =>
    world
      .rows(id)
      .filter(({ relation }) => relation.type === 'assigned' && relation.sourceId === id)
      .map(({ relation }) => relation.targetId),
  )
  const isGoing = new Set(idsOf(going))
  return {
    units,
    inside,
    up: { ...(parentId !== undefined && { parentId }), fits },
    into,
    initial,
    choice,
    below,
    roles,
    earlierAssignments: earlier,
    serves: [...new Set(units.flatMap(({ scopes = [] }) => scopes))].filter(isServable),
    responsibleFor: new Set(assigned).size,
    movesInto: world.plannedMoves.filter(
      ({ move: { unitId, parentId = '', on } }) =>
        isGoing.has(parentId) && !isGoing.has(unitId) && on > (today ?? ''),
    ),
    plans: plansNaming(world, isGoing),
    ...deletionSteps(world, {
      deleted,
      going,
      leaving: choice === 'delete' ? below : [],
      moving: choice === 'delete' ? [] : inside,
      into: intoOf(choice),
    }),
  }
}

const idsOf = (actors: readonly Actor[]) => actors.map(({ id }) => id)

function plansNaming(
  { plannedMoves, unitPlans }: DeletionWorld,
  unitIds: ReadonlySet<string>,
): readonly PlannedMove['plan'][] {
  const naming = [
    ...plannedMoves.filter(({ move }) => unitIds.has(move.unitId)),
    ...unitPlans.filter(({ unitId }) => unitIds.has(unitId)),
  ]
  return [...new Map(naming.map(({ scope, plan }) => [`${scope} ${plan.id}`, plan])).values()]
}

export function unitsChoiceOf(text: string): UnitsChoice | undefined {
  if (text === 'up' || text === 'delete') return text
  return intoOf(text) ? (text as UnitsChoice) : undefined
}

/** The unit that a choice names. */
export function intoOf(choice: string): string | undefined {
  return choice.startsWith('into:') ? choice.slice('into:'.length) : undefined
}

/** The open scope's part of a plan. What is deleted there anyway comes first, since the activity names a step by that. */
export function openStep(
  { steps }: UnitDeletionPlan,
  scope: string,
  here: readonly Command[],
): readonly Command[] {
  return [...here, ...(steps.get(scope) ?? [])]
}

/** Units go where their types let them; other actors go anywhere. */
function mayGoUnder(
  { actors, unitTypes }: Pick<DeletionWorld, 'actors' | 'unitTypes'>,
  actor: Actor,
  parentId?: string,
): boolean {
  const type = isUnit(actor) ? typeOfUnit(unitTypes, actor) : undefined
  return !type || mayHaveParent(type, parentTypeOf(actors, { parentId }))
}

/** The other units of its type that are there to take in what it holds. */
function othersOfType(actors: readonly Actor[], unit: Actor, today: string | undefined): Actor[] {
  const inside = new Set([unit.id, ...unitsBelow(actors, unit.id)])
  return actors
    .filter((other) => isUnit(other) && other.unitTypeId === unit.unitTypeId && !inside.has(other.id))
    .filter((other) => today === undefined || unitOn(other, today))
    .toSorted((one, other) => byName(one.name, other.name) || byId(one.id, other.id))
}

/** Everybody below, generation by generation. */
function descendantsOf(actors: readonly Actor[], roots: ReadonlySet<string>): Actor[] {
  const met = new Set(roots)
  const found: Actor[] = []
  for (let above = roots; above.size > 0;) {
    const parents = above
    const next = actors.filter(({ id, parentId = '' }) => parents.has(parentId) && !met.has(id))
    above = new Set(next.map(({ id }) => id))
    for (const id of above) met.add(id)
    found.push(...next)
  }
  return found
}

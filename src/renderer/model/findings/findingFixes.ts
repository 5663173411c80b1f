import { apply } from '../allCommands/applyCommand.ts'
import { CHECK_CATALOGUE, type CheckAction } from '../checks/checkCatalogue.ts'
import type { Command } from '../commands/command.ts'
import { type OwnerChoice, ownerPatch } from '../elements/applicationOwner.ts'
import { acceptImplied, impliedInterfacesOn } from '../elements/impliedInterfaces.ts'
import { pickedPerson } from '../kinds/personReference.ts'
import type { InteractionMode } from '../kinds/relation.ts'
import { addDays } from '../kinds/storedDays.ts'
import { fromArrays } from '../kinds/workingModel.ts'
import { heldUntil } from '../organisation/rolesEnded.ts'
import type { ModelAt } from '../repositories/readScopes.ts'
import type { TreeIndex } from '../treeIndex/treeIndex.ts'
import type { CheckInstance } from './checkInstances.ts'
import { isDateFinding, isScoped } from './findingKeys.ts'

/** One change that puts a finding right. */
export interface FindingFix {
  /** The scope to write. */
  readonly scope: string
  readonly command: Command
}

/** The organisation as it was last read. */
export interface FixedIn {
  readonly index: TreeIndex
  readonly models: readonly ModelAt[]
  readonly today: string
  makeId(prefix: string): string
  writable(scope: string): boolean
}

type FixOf = (instance: CheckInstance, where: FixedIn) => FindingFix | undefined

/** What one press puts right, in the order of the presses. */
export const ONE_PRESS = {
  /** The other scope gives up its own definition for this one. */
  link: ({ scope: ref, about: id = '', finding }, { index }) => {
    const [scope] = isScoped(finding) ? (finding.scopes ?? []) : []
    const name = index.lookup(id)?.name
    return scope === undefined ? undefined : { scope, command: { type: 'element.link', id, name, ref } }
  },

  markShared: ({ about }, { index }) =>
    inMaster(index, about, (id) => ({ type: 'element.update', id, patch: { shared: true } })),

  /** With today as its last day it would outlive its unit for one more day. */
  endAssignment: ({ scope, finding }, { today }) => {
    const [id] = fieldsOf(finding)
    const patch = { until: addDays(today, -1) }
    return id === undefined ? undefined : { scope, command: { type: 'assignment.update', id, patch } }
  },

  /** Without its unit the finding is about the assignment itself. */
  removeAssignment: ({ scope, about: id }) => ({ scope, command: { type: 'assignment.remove', id } }),

  removeInteraction: ({ scope, finding }) =>
    'interaction' in finding
      ? { scope, command: { type: 'relation.delete', id: finding.interaction.id } }
      : undefined,

  acceptInterface: ({ scope, finding }, { index, models, today, makeId }) => {
    const model = models.find(({ path }) => path === scope)?.model
    if (!model || !isDateFinding(finding)) return undefined
    const implied = impliedInterfacesOn(model, today).find(({ relations }) =>
      relations.some(({ id }) => id === finding.id),
    )
    const nameOf = (id: string) => index.lookup(id)?.name ?? id
    return implied && { scope, command: acceptImplied(implied, makeId('rel'), nameOf) }
  },
} as const satisfies { readonly [Action in CheckAction]?: FixOf }

/** Elsewhere a typed name is just what is wrong. */
export function takesNamedOwner({ key }: Pick<CheckInstance, 'key'>): boolean {
  return key === 'check.applicationUnowned'
}

export function ownerFix({ about }: CheckInstance, { index }: FixedIn, owner: OwnerChoice) {
  return inMaster(index, about, (id) => ({ type: 'element.update', id, patch: ownerPatch(owner) }))
}

/** Gives somebody the role that is vacant. */
export function assignFix(
  { key, about, finding }: CheckInstance,
  { index, today, makeId }: FixedIn,
  person: string,
  /** Of somebody who is known to leave. */
  lastDay?: string,
): FindingFix | undefined {
  const fields = fieldsOf(finding)
  // A line that lands on nobody runs from another unit than the one that lacks somebody.
  const [unitId, roleId] = key === 'check.reportingVacant' ? fields.slice(1) : [about, fields[0]]
  if (unitId === undefined || roleId === undefined) return undefined
  const held = { id: makeId('as'), unitId, roleId, person: pickedPerson(person), from: today }
  return inMaster(index, unitId, () => ({ type: 'assignment.add', assignment: heldUntil(held, lastDay) }))
}

export function interactionFix(
  { scope, finding }: CheckInstance,
  { index, makeId }: FixedIn,
  mode: InteractionMode,
): FindingFix | undefined {
  if (!('flow' in finding)) return undefined
  const { from: sourceId, to: targetId } = finding
  // An interaction is kept by one of its units.
  if (![sourceId, targetId].some((id) => index.lookup(id)?.master === scope)) return undefined
  const relation = { id: makeId('rel'), type: 'interacts', sourceId, targetId, mode }
  return { scope, command: { type: 'relation.create', relation } }
}

/** Those that take a choice are tried with any. */
const TRIALS = {
  ...ONE_PRESS,
  assign: (instance, where) => assignFix(instance, where, 'anybody'),
  declareInteraction: (instance, where) => interactionFix(instance, where, 'collaboration'),
  setOwner(instance, where) {
    const [some] = where.index.units()
    if (some) return ownerFix(instance, where, { unit: some.unit.id })
    return takesNamedOwner(instance) ? ownerFix(instance, where, { name: 'anybody' }) : undefined
  },
} as const satisfies { readonly [Action in CheckAction]?: FixOf }

export type FixAction = keyof typeof TRIALS

const isFix = (action: CheckAction): action is FixAction => Object.hasOwn(TRIALS, action)

/** The fixes that the check offers, and that their scope would take now. */
export function fixesOf(instance: CheckInstance, where: FixedIn): readonly FixAction[] {
  const { actions } = CHECK_CATALOGUE[instance.key]
  return actions.filter(isFix).filter((action) => wouldLand(TRIALS[action](instance, where), where))
}

function wouldLand(fix: FindingFix | undefined, { models, writable }: FixedIn): boolean {
  const model = models.find(({ path }) => path === fix?.scope)?.model
  if (!fix || !model || !writable(fix.scope)) return false
  const { decisionCount: _count, comments: _comments, ...lists } = model
  return apply(fromArrays({ name: '', diagrams: [], ...lists }), fix.command, { guarded: true }).ok
}

function inMaster(
  index: TreeIndex,
  id: string | undefined,
  commandOf: (id: string) => Command,
): FindingFix | undefined {
  const scope = id === undefined ? undefined : index.lookup(id)?.master
  return id === undefined || scope === undefined ? undefined : { scope, command: commandOf(id) }
}

const fieldsOf = (finding: CheckInstance['finding']): readonly string[] =>
  isScoped(finding) ? (finding.fields ?? []) : []

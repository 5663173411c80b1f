import { byId, byName } from '#shared/order.ts'
import { readOnce } from '#shared/readOnce.ts'

import { isStandIn } from '../elements/standIns.ts'
import type { AspectScale } from '../kinds/aspectScales.ts'
import type { Assignment } from '../kinds/assignment.ts'
import type { CheckMark } from '../kinds/checkMark.ts'
import type { Citation } from '../kinds/citation.ts'
import type { Evaluation } from '../kinds/evaluation.ts'
import type { OperatingRule } from '../kinds/operatingRule.ts'
import type { Organisation } from '../kinds/organisation.ts'
import type { Principle, PrincipleGroup } from '../kinds/principle.ts'
import type { Relation, RelationType } from '../kinds/relation.ts'
import { recordsById } from '../kinds/remembered.ts'
import type { Responsibility } from '../kinds/responsibility.ts'
import type { Role } from '../kinds/role.ts'
import { isScopeBelow, ROOT_SCOPE } from '../kinds/scopePaths.ts'
import type { PlanRole, Transition } from '../kinds/transition.ts'
import type { UnitType } from '../kinds/unitType.ts'
import { grouped } from '../lists/grouped.ts'
import {
  movesOf,
  type OrganisationMove,
  organisationMoves,
  type PlannedMove,
} from '../organisation/unitMoves.ts'
import { isUnit } from '../organisation/units.ts'
import {
  type Absorption,
  absorptionsIn,
  analysisOf,
  byNumber,
  type ExplainedFromAbove,
  explanationsIn,
  type IndexedAnalysis,
} from '../repositories/analysisIndex.ts'
import type { IndexedModel } from '../repositories/indexedModel.ts'
import type { ModelAt } from '../repositories/readScopes.ts'
import { groupedInScopes } from './groupedInScopes.ts'
import { deepestFirst, type IndexedElement, type IndexEntry, indexEntry } from './indexEntry.ts'

/** Every scope of the organisation read at once: it answers what no scope knows alone. It never changes. */
export interface TreeIndex {
  lookup(id: string): IndexEntry | undefined
  /** The applications, by name. */
  register(): readonly IndexEntry[]
  entries(): readonly IndexEntry[]
  /** The ids of all elements and relations. */
  takenIds(): ReadonlySet<string>
  /** The relations that point at an element, of these types or of all. */
  rowsTo(id: string, types?: readonly RelationType[]): readonly RelationRow[]
  /** The relations at either end of which an element stands. */
  rowsOf(id: string): readonly RelationRow[]
  initiativesBelow(path: string): readonly Initiative[]
  analysisBelow(path: string): readonly IndexedAnalysis[]
  analyses(): readonly IndexedAnalysis[]
  principlesAt(path: string): KeptPrinciples
  principleScopes(): readonly string[]
  citations(): readonly InScope<'citation', Citation>[]
  buildingBlocks(): readonly InScope<'block', IndexedElement>[]
  evaluations(): readonly InScope<'evaluation', Evaluation>[]
  /** By observation of the scope. */
  explainedFromAbove(path: string): ReadonlyMap<string, readonly ExplainedFromAbove[]>
  absorbedFrom(path: string): ReadonlyMap<string, Absorption>
  /** Each unit as the scope that owns it defines it. */
  units(): readonly InScope<'unit', IndexedElement>[]
  assignments(): readonly InScope<'assignment', Assignment>[]
  checkMarks(): readonly InScope<'mark', CheckMark>[]
  operatingModel(): OperatingModel
  moves(): readonly PlannedMove[]
  unitPlans(): readonly UnitPlan[]
  organisation(): IndexedOrganisation
  scopes(): readonly string[]
  /** The unit type that a scope says it is of, by path. */
  scopeTypes(): ReadonlyMap<string, string>
  /** The scopes that are there and would not read; what they hold may well answer for a finding elsewhere. */
  unread(): readonly string[]
}

type InScope<Name extends string, Kept> = { readonly scope: string } & { readonly [N in Name]: Kept }
export type RelationRow = InScope<'relation', Relation>

export interface Initiative {
  readonly scope: string
  readonly transition: Transition
  /** Those of its elements that the scope holds. */
  readonly elements: readonly IndexedElement[]
}

interface KeptPrinciples {
  readonly principles: readonly Principle[]
  readonly groups: readonly PrincipleGroup[]
}

interface OperatingModel {
  readonly unitTypes: readonly UnitType[]
  readonly roles: readonly Role[]
  readonly responsibilities: readonly Responsibility[]
  readonly operatingRules: readonly OperatingRule[]
  readonly aspectScales: readonly AspectScale[]
}

/** A plan that brings a unit in or takes it away. */
export interface UnitPlan {
  readonly scope: string
  readonly plan: { readonly id: string; readonly number: number }
  readonly unitId: string
  readonly role: Exclude<PlanRole, 'changes'>
}

/** The organisation as the rules read it on a day. */
export interface IndexedOrganisation extends Organisation {
  readonly moves?: readonly OrganisationMove[]
}

const NO_PRINCIPLES: KeptPrinciples = { principles: [], groups: [] }

/** The records of one kind in a scope, each with the scope that keeps it. */
function kept<Name extends string, Kept>(name: Name, listOf: (model: IndexedModel) => readonly Kept[]) {
  return readOnce(({ path: scope, model }: ModelAt): readonly InScope<Name, Kept>[] =>
    listOf(model).map((each) => ({ scope, [name]: each }) as InScope<Name, Kept>),
  )
}

const elementsIn = kept('element', ({ elements }) => elements)
const relationsIn = kept('relation', ({ relations }) => relations)
const assignmentsIn = kept('assignment', ({ assignments = [] }) => assignments)
const checkMarksIn = kept('mark', ({ checkMarks = [] }) => checkMarks)
const citationsIn = kept('citation', ({ citations = [] }) => citations)
const evaluationsIn = kept('evaluation', ({ evaluations = [] }) => evaluations)
const blocksIn = kept('block', ({ elements }) =>
  elements.filter((element) => element.kind === 'buildingBlock' && !isStandIn(element)),
)

const elementsById = groupedInScopes(elementsIn, ({ element }) => [element.id])
type HeldById = ReturnType<typeof elementsById>

const entryOf = readOnce(indexEntry)
const entriesIn = readOnce((held: HeldById) =>
  Array.from(held.values(), entryOf).toSorted((one, other) => byId(one.id, other.id)),
)
const registerIn = readOnce((held: HeldById) =>
  entriesIn(held)
    .filter(({ kind }) => kind === 'application')
    .toSorted((one, other) => byName(one.name, other.name)),
)
const unitsIn = readOnce((held: HeldById) =>
  Array.from(held.values())
    .flatMap((each): readonly InScope<'unit', IndexedElement>[] => {
      const [first] = deepestFirst(each.filter(({ element }) => isUnit(element) && !isStandIn(element)))
      return first ? [{ scope: first.scope, unit: first.element }] : []
    })
    .toSorted((one, other) => byId(one.unit.id, other.unit.id)),
)
const relationsByEnd = groupedInScopes(relationsIn, ({ relation: { sourceId, targetId } }) =>
  sourceId === targetId ? [sourceId] : [sourceId, targetId],
)

export function indexScopes(models: readonly ModelAt[]): TreeIndex {
  const scopes = models.toSorted((one, other) => byName(one.path, other.path))
  const heldById = elementsById(scopes)
  const entries = entriesIn(heldById)

  const rowsByEnd = relationsByEnd(scopes)
  let takenIds: ReadonlySet<string> | undefined

  const initiatives = scopes.flatMap(initiativesOf)
  const analyses = scopes.flatMap((scope) => analysisOf(scope) ?? [])
  const absorptions = analyses.flatMap(absorptionsIn)
  const explanations = grouped(analyses.flatMap(explanationsIn), ({ at }) => [at])

  const principles = principlesKept(scopes)
  const principleScopes = [...principles.keys()].toSorted(byId)
  const citations = scopes.flatMap(citationsIn)
  const evaluations = scopes.flatMap(evaluationsIn)
  const buildingBlocks = scopes
    .flatMap(blocksIn)
    .toSorted((one, other) => byName(one.scope, other.scope) || byName(one.block.name, other.block.name))

  const units = unitsIn(heldById)
  const assignments = scopes.flatMap(assignmentsIn)
  const checkMarks = scopes.flatMap(checkMarksIn)
  const moves = scopes.flatMap(({ path, model }) => movesOf(path, model))
  const unitPlans = scopes.flatMap(unitPlansOf)
  const operatingModel = operatingModelOf(scopes.find(({ path }) => path === ROOT_SCOPE))
  const organisation = organisationOf(units, assignments, operatingModel, moves)
  const paths = scopes.map(({ path }) => path)
  const inPart = scopes.flatMap(({ path, model }) => (model.isPart ? [path] : []))
  const scopeTypes = new Map(
    scopes.flatMap(({ path, unitTypeId }) => (unitTypeId ? [[path, unitTypeId] as const] : [])),
  )

  return {
    lookup(id) {
      const held = heldById.get(id)
      return held && entryOf(held)
    },
    register: () => registerIn(heldById),
    entries: () => entries,
    takenIds: () =>
      (takenIds ??= new Set([
        ...heldById.keys(),
        ...scopes.flatMap(({ model }) => model.relations.map(({ id }) => id)),
      ])),
    rowsTo: (id, types) =>
      (rowsByEnd.get(id) ?? []).filter(
        ({ relation }) => relation.targetId === id && (types?.includes(relation.type) ?? true),
      ),
    rowsOf: (id) => rowsByEnd.get(id) ?? [],
    initiativesBelow: (path) => initiatives.filter(({ scope }) => isScopeBelow(scope, path)),
    analysisBelow: (path) => analyses.filter(({ scope }) => isScopeBelow(scope, path)),
    analyses: () => analyses,
    principlesAt: (path) => principles.get(path) ?? NO_PRINCIPLES,
    principleScopes: () => principleScopes,
    citations: () => citations,
    buildingBlocks: () => buildingBlocks,
    evaluations: () => evaluations,
    explainedFromAbove(path) {
      const byObservation = grouped(explanations.get(path) ?? [], ({ id }) => [id])
      return new Map(
        Array.from(byObservation, ([id, links]) => [id, links.map(({ explained }) => explained)]),
      )
    },
    absorbedFrom(path) {
      // The first is laid down last.
      const from = absorptions.filter(({ scope }) => scope === path).toReversed()
      return recordsById(from)
    },
    units: () => units,
    assignments: () => assignments,
    checkMarks: () => checkMarks,
    operatingModel: () => operatingModel,
    moves: () => moves,
    unitPlans: () => unitPlans,
    organisation: () => organisation,
    scopes: () => paths,
    scopeTypes: () => scopeTypes,
    unread: () => inPart,
  }
}

export const EMPTY_INDEX = indexScopes([])

/** The scopes that have taken up a function of another scope. */
export function takenUpBy(index: TreeIndex, functionId: string): readonly string[] {
  return index.lookup(functionId)?.drawnIn ?? []
}

/** The ids of what has a relation of a type to an element, each once. */
export function sourcesTo(index: TreeIndex, id: string, type: RelationType): readonly string[] {
  return [...new Set(index.rowsTo(id, [type]).map(({ relation }) => relation.sourceId))]
}

/** What a component uses, its application uses: the application of a component, and every other element itself. */
export function applicationOf(index: TreeIndex, id: string): IndexEntry | undefined {
  const entry = index.lookup(id)
  const isPart = entry?.kind === 'component' && entry.parentId !== undefined
  return (isPart ? index.lookup(entry.parentId!) : undefined) ?? entry
}

function initiativesOf({ path: scope, model }: ModelAt): readonly Initiative[] {
  const flagged = (model.transitions ?? []).filter(({ initiative }) => initiative)
  if (flagged.length === 0) return []
  const byElement = recordsById(model.elements)
  return byNumber(flagged).map((transition) => ({
    scope,
    transition,
    elements: transition.elements.flatMap(({ elementId }) => byElement.get(elementId) ?? []),
  }))
}

function principlesKept(scopes: readonly ModelAt[]): ReadonlyMap<string, KeptPrinciples> {
  return new Map(
    scopes.flatMap(({ path, model: { principles = [], principleGroups: groups = [] } }) =>
      principles.length + groups.length > 0
        ? [[path, { principles: byNumber(principles), groups }] as const]
        : [],
    ),
  )
}

export function unitPlansOf({ path: scope, model }: ModelAt): readonly UnitPlan[] {
  const { elements: held, transitions = [] } = model
  if (transitions.length === 0) return []
  const actors = new Set(held.flatMap(({ id, kind }) => (kind === 'actor' ? [id] : [])))
  return transitions.flatMap(({ id, number, status, elements }) =>
    status === 'abandoned'
      ? []
      : elements.flatMap(({ elementId: unitId, role }) =>
          role !== 'changes' && actors.has(unitId) ? [{ scope, plan: { id, number }, unitId, role }] : [],
        ),
  )
}

function operatingModelOf(organisation: ModelAt | undefined): OperatingModel {
  const { unitTypes = [], roles = [], responsibilities = [] } = organisation?.model ?? {}
  const { operatingRules = [], aspectScales = [] } = organisation?.model ?? {}
  return { unitTypes, roles, responsibilities, operatingRules, aspectScales }
}

function organisationOf(
  atMaster: readonly InScope<'unit', IndexedElement>[],
  assigned: readonly InScope<'assignment', Assignment>[],
  { roles, unitTypes }: OperatingModel,
  planned: readonly PlannedMove[],
): IndexedOrganisation {
  const units = atMaster.map(({ unit }) => unit)
  const assignments = assigned.map(({ assignment }) => assignment)
  const moves = organisationMoves(planned, units)
  return { units, assignments, roles, unitTypes, ...(moves.length > 0 && { moves }) }
}

/*
 * Gathers what refers to one person across all scopes: pointers in the models, ownership by rule,
 * comments they wrote and reporting lines to them. Loading is kept apart from searching:
 * everyModel reads the stored models through the repository, and pointsAtPerson works on such a
 * list without reading anything itself. A match is any id in the given set, and results carry the
 * scope they were found in.
 */
import { commentedName } from '../comments/commentable.ts'
import type { LineKind, LineTarget } from '../kinds/reportingLine.ts'
import { ROOT_SCOPE } from '../kinds/scopePaths.ts'
import { fromArrays, type StoredModel } from '../kinds/workingModel.ts'
import { type Pointer, pointersIn } from '../people/pointersIn.ts'
import type { ScopeNode, ScopeRepository } from '../repositories/repositories.ts'
import { type OwnedByRule, ownedByRule } from './ownedByRule.ts'
import type { TreeIndex } from './treeIndex.ts'

export interface ScopeModel {
  readonly scope: string
  readonly model: StoredModel
}

/** All that names somebody, in any scope. */
export interface PointsAtPerson {
  readonly pointers: readonly (Pointer & { readonly scope: string })[]
  /** What they own because of a role that they hold. */
  readonly byRule: readonly OwnedByRule[]
  readonly comments: readonly WrittenComment[]
  readonly lines: readonly LineToPerson[]
}

interface WrittenComment {
  readonly scope: string
  /** The record that it is about. */
  readonly name: string
  readonly at: string
  readonly body: string
}

/** A reporting line to the person themselves, by whose it is. */
interface LineToPerson {
  readonly scope: string
  readonly unit: string
  readonly role: string
  readonly kind: LineKind
}

/** The model of every scope, the organisation first and then level by level. */
export async function everyModel(
  scopes: Pick<ScopeRepository, 'state' | 'tree'>,
): Promise<readonly ScopeModel[]> {
  const { root } = await scopes.tree()
  const nodes: ScopeNode[] = [root]
  // The array grows while it is walked, and for...of also visits what is pushed meanwhile, so this
  // reaches every level. A root with children a and b, where a holds c, gives root, a, b, c.
  for (const node of nodes) nodes.push(...node.children)
  // The states are read side by side, yet Promise.all keeps the order of `nodes`. One read that
  // rejects makes the whole call reject, while a scope without a state is dropped below.
  const read = await Promise.all(
    nodes.map(async ({ id, address }) => ({ scope: address, model: (await scopes.state(id))?.model })),
  )
  return read.flatMap(({ scope, model }) => (model ? [{ scope, model }] : []))
}

/** `ids` are all ids that stand for the person. */
export function pointsAtPerson(
  models: readonly ScopeModel[],
  index: TreeIndex | undefined,
  ids: ReadonlySet<string>,
  day: string,
): PointsAtPerson {
  // With `||` an empty name falls back to the path, just as a scope that has no model does.
  const nameOf = (path: string) => models.find(({ scope }) => scope === path)?.model.name || path
  return {
    pointers: models.flatMap(({ scope, model }) =>
      pointersIn(model, ids).map((pointer) => ({ ...pointer, scope })),
    ),
    byRule: index ? ownedByRule(index, ids, day, nameOf) : [],
    comments: models.flatMap((at) => commentsBy(at, ids)),
    lines: linesTo(models, ids),
  }
}

function commentsBy({ scope, model }: ScopeModel, ids: ReadonlySet<string>): readonly WrittenComment[] {
  const written = (model.comments ?? []).filter(({ by }) => ids.has(by.person))
  // Spares building the records of a model in which the person has written nothing.
  if (written.length === 0) return []
  const records = fromArrays(model)
  return written.map(({ about, at, body }) => ({ scope, name: commentedName(records, about), at, body }))
}

function linesTo(models: readonly ScopeModel[], ids: ReadonlySet<string>): readonly LineToPerson[] {
  // Spans all scopes, since an assignment may name a unit that another model keeps. Where two
  // models hold the same id, the later one gives the name.
  const units = new Map(models.flatMap(({ model }) => model.elements.map(({ id, name }) => [id, name])))
  const organisation = models.find(({ scope }) => scope === ROOT_SCOPE)?.model
  // Role names are taken from the root scope's model alone. Without that model or its roles the
  // map is empty, and a line shows the role id instead.
  const roles = new Map(organisation?.roles?.map(({ id, name }) => [id, name]))
  const leads = (to: LineTarget | undefined) => to?.person !== undefined && ids.has(to.person)
  return models.flatMap(({ scope, model }) => {
    const line = (unitId: string, roleId: string, kind: LineKind): LineToPerson => ({
      scope,
      unit: units.get(unitId) ?? unitId,
      role: roles.get(roleId) ?? roleId,
      kind,
    })
    // An element's own lines each name their role, whereas those of an assignment take unit and
    // role from the assignment around them.
    return [
      ...model.elements.flatMap(({ id, reportingLines = [] }) =>
        reportingLines.filter(({ to }) => leads(to)).map(({ role, kind }) => line(id, role, kind)),
      ),
      ...(model.assignments ?? []).flatMap(({ unitId, roleId, reportsTo = [] }) =>
        reportsTo.filter(({ to }) => leads(to)).map(({ kind }) => line(unitId, roleId, kind)),
      ),
    ]
  })
}

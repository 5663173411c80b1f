import { checkMarkId, type CheckMark } from '#renderer/model/kinds/checkMark.ts'
import type { DiagramKind } from '#renderer/model/kinds/diagram.ts'
import { ROOT_SCOPE } from '#renderer/model/kinds/scopePaths.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'
import type { CarriedScope } from '#renderer/model/repositories/interchange.ts'
import { resolveActive } from '#renderer/model/scopes/activeView.ts'
import { indexScopes, type TreeIndex } from '#renderer/model/treeIndex/treeIndex.ts'

/** The scopes of an organisation that becomes a part of another one, which has an operating model of its own. */
export function filedUnder(
  under: string,
  scopes: readonly CarriedScope[],
  accepted: { readonly on: string; readonly reason: string },
): CarriedScope[] {
  const filed = scopes.map((scope) =>
    withoutUnitViews(withoutOperatingModel(scope.path === under ? asDomain(scope) : scope)),
  )
  const index = indexScopes(filed)
  return filed.map((scope) => withMarks(scope, proposalMarks(index, scope.path, accepted)))
}

function asDomain(scope: CarriedScope): CarriedScope {
  const {
    unitTypes: _unitTypes,
    roles: _roles,
    responsibilities: _responsibilities,
    operatingRules: _rules,
    aspectScales: _scales,
    ...model
  } = scope.model
  return { ...scope, kind: 'domain', model }
}

function withoutOperatingModel({ unitTypeId: _type, ...scope }: CarriedScope): CarriedScope {
  const { assignments: _assignments, ...model } = scope.model
  const elements = model.elements.map(
    ({ unitTypeId: _unitType, reportingLines: _lines, extraSlots: _slots, ...element }) => element,
  )
  return { ...scope, model: { ...model, elements } }
}

const UNIT_VIEWS: readonly DiagramKind[] = ['chart', 'conway']

function withoutUnitViews(scope: CarriedScope): CarriedScope {
  const diagrams = scope.model.diagrams.filter(({ kind }) => !UNIT_VIEWS.includes(kind))
  return {
    ...scope,
    model: { ...scope.model, diagrams },
    activeDiagramId: resolveActive({ diagrams }, scope.activeDiagramId),
  }
}

/** Accepts the functions that a scope proposes for a function of a scope above. */
function proposalMarks(
  index: TreeIndex,
  scope: string,
  { on, reason }: { readonly on: string; readonly reason: string },
): CheckMark[] {
  const why = reason.trim()
  return index
    .entries()
    .filter(({ kind, master, parentId }) => {
      const isCopied = parentId !== undefined && index.lookup(parentId)?.drawnIn.includes(scope)
      return kind === 'function' && master === scope && scope !== ROOT_SCOPE && isCopied
    })
    .map(({ id }) => ({ check: 'check.proposal', key: id, on, ...(why !== '' && { reason: why }) }))
}

function withMarks(scope: CarriedScope, marks: readonly CheckMark[]): CarriedScope {
  const held: StoredModel['checkMarks'] = scope.model.checkMarks ?? []
  const ids = new Set(held.map(checkMarkId))
  const added = marks.filter((mark) => !ids.has(checkMarkId(mark)))
  return added.length === 0 ? scope : { ...scope, model: { ...scope.model, checkMarks: [...held, ...added] } }
}

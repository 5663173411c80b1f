import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import type { ScopeSnapshot } from '#renderer/model/repositories/readScopes.ts'
import { NOT_YET } from '#shared/appCommands/notYet.ts'
import { diagramKind, viewPage } from '#shared/places/pages.ts'
import { readOnce } from '#shared/readOnce.ts'

const NONE: readonly StoredDiagram[] = []

const openable = readOnce((views: readonly StoredDiagram[]) =>
  views.filter(({ kind }) => !NOT_YET.has(viewPage(diagramKind(kind)))),
)

/** The views of a scope that can be opened; the same list for the same scope. */
export function viewsThere(scope: Pick<ScopeSnapshot, 'model'> | undefined): readonly StoredDiagram[] {
  return scope ? openable(scope.model.diagrams) : NONE
}

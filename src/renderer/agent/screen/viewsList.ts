import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import { isWithinScope } from '#renderer/model/kinds/scopePaths.ts'
import { storedForm } from '#renderer/model/kinds/workingModel.ts'
import type { ScopeSummary } from '#renderer/model/scopes/scopeSummary.ts'
import { type AgentAnswer, json } from '#shared/agentTools/agentAnswer.ts'

import type { CallArguments } from '../calls/call.ts'
import { scopesIn } from '../reads/treeSeen.ts'
import type { AgentWindow } from '../session/toolView.ts'

/** The views of all scopes, or of those at and below one. */
export async function viewsList(
  { scope: within, kind }: CallArguments<'views.list'>,
  window: AgentWindow,
): Promise<AgentAnswer> {
  const { session, shell } = window
  const tree = session?.tree ?? shell?.tree
  const listed = tree ? scopesIn(tree) : []
  const known = listed.length > 0 ? listed : openAlone(session)
  const scopes = known.filter(({ path }) => isWithinScope(path, within ?? ''))
  const read = await Promise.all(scopes.map((scope) => viewsIn(scope, window)))
  const some = read.flatMap((views) => views ?? []).filter((view) => !kind || view.kind === kind)
  return json({
    total: some.length,
    scopesRead: read.filter((views) => views !== undefined).length,
    open: session?.scope,
    some,
  })
}

type Listed = Pick<ScopeSummary, 'diagrams' | 'name' | 'path'>

/** All that is known until the tree has been listed. */
function openAlone(session: AgentWindow['session']): readonly Listed[] {
  if (!session) return []
  const { name, diagrams } = session.indexed()
  return [{ path: session.scope, name, diagrams: diagrams.size }]
}

/** Nothing where the scope has none, or does not read. */
async function viewsIn({ path, name, diagrams }: Listed, { session, shell }: AgentWindow) {
  const isOpen = session?.scope === path
  if (isOpen) {
    const { diagrams: views } = storedForm(session.indexed())
    return views.map((view) => viewLine(view, { path, name, isOpen, onTab: session.activeDiagramId() }))
  }
  const read = diagrams > 0 ? await (session?.tree ?? shell?.tree)?.readAlone(path) : undefined
  return read?.model.diagrams.map((view) =>
    viewLine(view, { path, name, isOpen, onTab: read.activeDiagramId }),
  )
}

interface KeptIn {
  readonly path: string
  readonly name: string
  readonly isOpen: boolean
  /** The id of the scope's active view. */
  readonly onTab: string
}

function viewLine({ id, name, kind, members, ...view }: StoredDiagram, scope: KeptIn) {
  const isOnTab = id === scope.onTab
  return {
    scope: scope.path,
    scopeName: scope.name,
    id,
    name,
    kind,
    elements: members.length,
    ...(kind === 'drawing' && {
      elementId: view.elementId,
      c4Level: view.c4Level,
      pointsAt: [...new Set(view.drawing?.links.map(({ elementId }) => elementId))],
    }),
    ...(isOnTab && { onTab: true }),
    ...(isOnTab && scope.isOpen && { onScreen: true }),
  }
}

import { useState } from 'react'

import type { SidesPatch } from '#renderer/geometry/lineRoutes.ts'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { manualRouteIds } from '#renderer/model/kinds/boardRoutes.ts'
import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'

import type { RunFields } from '../edits/layoutResult.ts'
import { routeDiagramEdges } from '../routing/boardRouting.ts'
import { autoRouteNote, useLiveRouting } from './liveRouting.ts'
import type { LaidOutEditor, LayoutPass, LayoutPasses } from './useLayoutPasses.ts'

/** Routes the lines of the open board: all or some when asked, one when it was changed, and all after every move. */
export function useRouteActions(editor: LaidOutEditor, passes: LayoutPasses) {
  const { diagram, readOnly, state } = editor
  const { actions } = state
  const { t } = useStrings()
  const autoRoute = diagram?.autoRoute ?? false
  /** The boards that had too many lines for it. */
  const [overCap, setOverCap] = useState<ReadonlySet<string>>(new Set())
  useLiveRouting(editor, passes, {
    isMarked: (id) => overCap.has(id),
    mark: (id) => setOverCap((marked) => new Set(marked).add(id)),
  })

  const run = (
    keptOn: (board: StoredDiagram) => ReadonlySet<string>,
    { failed, ...step }: Pick<LayoutPass, 'amend' | 'failed' | 'meta'>,
  ) =>
    passes.run({
      kind: 'route',
      lay: (model, diagram) => routeDiagramEdges({ model, diagram, preserveRoutesFor: keptOn(diagram) }),
      failed,
      ...step,
    })
  const route = (...asked: Parameters<typeof run>) => run(...asked).catch(() => {})

  const routeChanged = (amend: string | undefined) =>
    autoRoute ? undefined : route(manualRouteIds, { amend, failed: 'error.routeOne' })
  const mayChange = () => diagram !== undefined && !readOnly && !passes.isBusy()

  return {
    autoRoute,
    autoRouteNote: autoRouteNote(diagram, overCap, t),
    /** Fails when the lines could not be led, which the person has then been told. */
    handleRouteEdges: (meta?: RunFields) => run(manualRouteIds, { meta, failed: 'error.route' }),
    handleRouteEdgesAll: () => route(() => new Set(), { failed: 'error.route' }),
    /** Also those that were drawn by hand. */
    handleRouteLines: (relationIds: readonly string[]) => {
      const asked = new Set(relationIds)
      const keptOn = (board: StoredDiagram) =>
        new Set([...manualRouteIds(board)].filter((id) => !asked.has(id)))
      return route(keptOn, { failed: 'error.route' })
    },
    handleToggleAutoRoute() {
      if (!diagram) return
      if (!autoRoute) setOverCap((marked) => new Set([...marked].filter((id) => id !== diagram.id)))
      actions.setAutoRoute(!autoRoute)
    },
    async handleResetRoute(relationId: string) {
      if (mayChange()) await routeChanged(actions.resetEdgeRoute(relationId))
    },
    async handleSetRouteSides(relationId: string, sides: SidesPatch) {
      const token = mayChange() ? actions.setRouteSides(relationId, sides) : undefined
      if (token !== undefined) await routeChanged(token)
    },
  }
}

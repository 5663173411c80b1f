/*
 * Keeps the lines of a board with automatic routing up to date after its geometry changes, and
 * explains when that has little effect. A change of the geometry version starts a timer; when it
 * fires, the newest editor state is read, routed and written into the step that caused it. Another
 * change, an undo or redo, or leaving the board ends the pass. If lines had to be skipped, the
 * switch is turned off for that board.
 */
import { useEffect, useRef } from 'react'

import { isAutoRoute } from '#renderer/geometry/lineRoutes.ts'
import { edgeRoutesOf, manualRouteIds } from '#renderer/model/kinds/boardRoutes.ts'
import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import { useScopeSession } from '#renderer/session/useScopeSession.ts'
import { useLatest } from '#renderer/shell/places/useLatest.ts'
import type { Translate } from '#shared/words/interpolate.ts'

import { routeDiagramEdges } from '../routing/boardRouting.ts'
import type { LaidOutEditor, LayoutPasses } from './useLayoutPasses.ts'

/** A person who goes on dragging is not overtaken. */
const LIVE_REROUTE_DEBOUNCE_MS = 150

/**
 * Remembers by board id where too many lines were met, so that the person is told once.
 */
interface OverCapMarks {
  isMarked(diagramId: string): boolean
  mark(diagramId: string): void
}

/** Routes a board a moment after things moved on it, as part of the step that moved them. */
export function useLiveRouting(editor: LaidOutEditor, passes: LayoutPasses, marks: OverCapMarks): void {
  const latest = useLatest({ editor, passes, marks })
  const { diagram, readOnly, state } = editor
  const { geometryVersion } = state
  const { steps } = useScopeSession()
  const boardId = diagram?.id
  const isOn = diagram?.autoRoute === true && !readOnly
  const seen = useRef({ boardId, geometryVersion })

  useEffect(() => {
    const before = seen.current
    seen.current = { boardId, geometryVersion }
    // Going from one board to another while the version stays at, say, 3 moved nothing, so nothing
    // is routed. Version 0 is passed over as well.
    const isOnlyOpened = before.boardId !== boardId && before.geometryVersion === geometryVersion
    if (!isOn || isOnlyOpened || geometryVersion === 0) return undefined

    const pass = new AbortController()
    const reroute = async () => {
      const { editor: now, passes: running } = latest.current
      // Read afresh when the timer fires, since another board may be open or a pass may have begun
      // during the delay.
      if (now.diagram?.id !== boardId || running.isBusy()) return
      const { model, actions, commitToken } = now.state
      const begun = actions.beginRun()
      if (!begun.board) return

      const preserveRoutesFor = manualRouteIds(begun.board)
      const result = await routeDiagramEdges({ model, diagram: begun.board, preserveRoutesFor })
      // Checked again because routing takes time: a newer change, an undo or a tidy may have come
      // first, and this answer would be out of date.
      if (pass.signal.aborted || latest.current.passes.isBusy()) return
      actions.applyTidyResult(begun, result, commitToken)
      if (result.skipped.length === 0) return
      // Asked before the mark is set, otherwise even the first report would be lost.
      if (!latest.current.marks.isMarked(begun.board.id)) running.reportSkippedTiers(result.skipped)
      latest.current.marks.mark(begun.board.id)
      actions.setAutoRoute(false, begun.board.id)
    }
    const timer = setTimeout(() => {
      reroute().catch((cause: unknown) => {
        if (!pass.signal.aborted) console.error('Live re-routing failed.', cause)
      })
    }, LIVE_REROUTE_DEBOUNCE_MS)

    const end = () => {
      clearTimeout(timer)
      pass.abort()
    }
    // What was undone must not come back as a new step, which would also empty redo.
    const stopHearing = steps.onTurned(end)
    return () => {
      stopHearing()
      end()
    }
  }, [boardId, geometryVersion, isOn, steps, latest])
}

/** Why automatic routing does less than its switch says. */
export function autoRouteNote(
  diagram: StoredDiagram | undefined,
  overCap: ReadonlySet<string>,
  t: Translate,
): string | undefined {
  if (!diagram) return undefined
  // Comes before the look at the switch, because going over the limit has turned that off.
  if (overCap.has(diagram.id)) return t('note.overCap')
  const routes = edgeRoutesOf(diagram)
  // A board without any routes does not count as drawn by hand.
  const areAllByHand = routes.length > 0 && !routes.some(isAutoRoute)
  return diagram.autoRoute && areAllByHand ? t('note.reclassify') : undefined
}

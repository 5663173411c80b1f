import { isLookingAway, shownAsOf } from '#renderer/diagram/editorShell/shownDay/dayShown.ts'
import { isBoardKind } from '#renderer/model/boards/canvasKinds.ts'

import { useWorkspace } from '../workspaceParts.ts'
import { usePlanActions } from './usePlanActions.ts'

/** What the roadmap and the page of a plan do with the open scope and the board behind them. */
export function usePlanPages() {
  const { diagrams, landMoves, planAlong, readOnly, session, viewing } = useWorkspace()
  const writes = usePlanActions()
  const { days, show } = viewing
  const behind = session.model.diagrams.find(({ id }) => id === session.activeDiagramId)
  return {
    readOnly,
    looking: isLookingAway(behind, days),
    writes,
    landMoves,
    board:
      behind && isBoardKind(behind.kind)
        ? { day: shownAsOf(behind, days), show: (day?: string) => show(behind.id, day) }
        : undefined,
    showBoard: planAlong.showBoard,
    duplicateBoard: diagrams.onDuplicateDiagram,
  }
}

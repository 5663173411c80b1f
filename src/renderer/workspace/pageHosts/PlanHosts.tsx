import { isLookingAway, shownAsOf } from '#renderer/diagram/editorShell/shownDay/dayShown.ts'
import { PlanPage, RoadmapPage } from '#renderer/lazyParts.ts'
import { isBoardKind } from '#renderer/model/boards/canvasKinds.ts'

import { useWorkspace } from '../workspaceParts.ts'

/** One plan of the open scope. */
export function PlanHost() {
  return <PlanPage access={useBoardBehind()} />
}

/** The plans of the open scope, and of those below it. */
export function RoadmapHost() {
  return <RoadmapPage access={useBoardBehind()} />
}

function useBoardBehind() {
  const { diagrams, planAlong, session, viewing } = useWorkspace()
  const { days, show } = viewing
  const behind = session.model.diagrams.find(({ id }) => id === session.activeDiagramId)
  return {
    looking: isLookingAway(behind, days),
    board:
      behind && isBoardKind(behind.kind)
        ? { day: shownAsOf(behind, days), show: (day?: string) => show(behind.id, day) }
        : undefined,
    showBoard: planAlong.showBoard,
    duplicateBoard: diagrams.onDuplicateDiagram,
  }
}

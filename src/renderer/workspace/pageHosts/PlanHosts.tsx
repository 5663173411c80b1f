import { isLookingAway, shownAsOf } from '#renderer/diagram/editorShell/shownDay/dayShown.ts'
import { PlanPage, RoadmapPage } from '#renderer/lazyParts.ts'
import { isBoardKind } from '#renderer/model/boards/canvasKinds.ts'
import type { DiagramKind } from '#renderer/model/kinds/diagram.ts'

import { useWorkspace } from '../workspaceParts.ts'

/** One plan of the open scope. */
export function PlanHost() {
  return <PlanPage access={useBoardBehind()} />
}

/** The plans of the open scope, and of those below it. */
export function RoadmapHost() {
  return <RoadmapPage access={useBoardBehind()} />
}

/** Sheets and maps are read on a day of the reader's own, which their address keeps. */
const showsDay = (kind: DiagramKind) => isBoardKind(kind) || kind === 'chart' || kind === 'technology'

function useBoardBehind() {
  const { diagrams, planAlong, session, viewing } = useWorkspace()
  const { days, show } = viewing
  const behind = session.model.diagrams.find(({ id }) => id === session.activeDiagramId)
  return {
    looking: isLookingAway(behind, days),
    board:
      behind && showsDay(behind.kind)
        ? { day: shownAsOf(behind, days), show: (day?: string) => show(behind.id, day) }
        : undefined,
    showBoard: planAlong.showBoard,
    duplicateBoard: diagrams.onDuplicateDiagram,
  }
}

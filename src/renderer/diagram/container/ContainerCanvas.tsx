import { useMemo } from 'react'

import { useSteady } from '#renderer/shell/places/useSteady.ts'

import { DiagramCanvas } from '../canvas/DiagramCanvas.tsx'
import { ContainerBoardContext } from '../cards/containerBoardContext.ts'
import { useEditor } from '../editorShell/editorContext.ts'
import type { AddRequest } from '../editorShell/editorParts.ts'
import { LabelSpread } from '../lines/LabelSpread.tsx'
import { LinesCrossing } from '../lines/LinesCrossing.tsx'
import { CategoryBands } from './CategoryBands.tsx'
import { ContainerKey } from './ContainerKey.tsx'
import { DeploymentLayer } from './DeploymentLayer.tsx'

/** The inside of one application: its containers, and what they speak with. */
export function ContainerCanvas() {
  const { state, diagram, readOnly, adding, board, view, layout, props } = useEditor()
  const { model, actions } = state
  const { onAddContainer } = useSteady({ onAddContainer: () => adding.ask({ screen: besideEmptyHelp() }) })
  const offered = useMemo(() => (readOnly ? {} : { onAddContainer }), [readOnly, onAddContainer])
  return (
    <ContainerBoardContext value={offered}>
      <DiagramCanvas>
        <LabelSpread alongLine />
        <CategoryBands />
        {!readOnly && (
          <LinesCrossing
            onRoute={(lines) => void layout.handleRouteLines(lines)}
            onMoveClear={actions.movePlacements}
            boundary={diagram.applicationElementId}
          />
        )}
        {view.showKey && (
          <ContainerKey
            model={board.shownModel}
            diagram={diagram}
            showDeployment={board.showDeployment}
            showStatus={view.containerStatus}
          />
        )}
        {board.showDeployment && (
          <DeploymentLayer model={model} diagram={diagram} platformTree={props.ownership?.platformTree} />
        )}
      </DiagramCanvas>
    </ContainerBoardContext>
  )
}

/** Where the question what to add stands: below the help of the empty application. */
function besideEmptyHelp(): AddRequest['screen'] {
  const help = document.querySelector('[data-testid="empty-boundary"]')?.getBoundingClientRect()
  return help
    ? { x: help.x + help.width / 2 - 160, y: help.bottom }
    : { x: window.innerWidth / 2, y: window.innerHeight / 3 }
}

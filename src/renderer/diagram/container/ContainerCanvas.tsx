import { useMemo } from 'react'

import type { PlatformTree } from '#renderer/model/elements/hosting.ts'

import { DiagramCanvas } from '../canvas/BoardCanvas.tsx'
import type { AddRequest, BoardCanvasInputs } from '../canvas/boardCanvasInputs.ts'
import { useSteady } from '../canvas/useSteady.ts'
import { ContainerBoardContext } from '../cards/containerBoardContext.ts'
import { LabelSpread } from '../lines/LabelSpread.tsx'
import { LinesCrossing } from '../lines/LinesCrossing.tsx'
import { CategoryBands } from './CategoryBands.tsx'
import { ContainerKey } from './ContainerKey.tsx'
import { DeploymentLayer } from './DeploymentLayer.tsx'

export interface ContainerCanvasInputs extends BoardCanvasInputs {
  /** Leads these lines around what they run through. */
  readonly onRouteLines?: ((lineIds: readonly string[]) => void) | undefined
  readonly platformTree?: PlatformTree | undefined
}

/** The inside of one application: its containers, and what they speak with. */
export function ContainerCanvas({ onRouteLines, platformTree, ...board }: ContainerCanvasInputs) {
  const { model, diagram, actions, readOnly, onAskAdd, showDeployment } = board
  const { onAddContainer } = useSteady({ onAddContainer: () => onAskAdd?.({ screen: besideEmptyHelp() }) })
  const offered = useMemo(
    () => (onAskAdd && !readOnly ? { onAddContainer } : {}),
    [onAskAdd, readOnly, onAddContainer],
  )
  return (
    <ContainerBoardContext value={offered}>
      <DiagramCanvas
        {...board}
        onAddByDrop={(kind, position, seed) => actions.addElement({ ...seed, kind, position })}
      >
        <LabelSpread alongLine />
        <CategoryBands />
        {!readOnly && onRouteLines && (
          <LinesCrossing
            onRoute={onRouteLines}
            onMoveClear={actions.movePlacements}
            boundary={diagram.applicationElementId}
          />
        )}
        {board.showKey !== false && (
          <ContainerKey
            model={model}
            diagram={diagram}
            showDeployment={showDeployment ?? false}
            showStatus={board.showStatus ?? false}
          />
        )}
        {showDeployment && <DeploymentLayer model={model} diagram={diagram} platformTree={platformTree} />}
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

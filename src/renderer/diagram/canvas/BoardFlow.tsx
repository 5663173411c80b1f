import { Background, MiniMap, ReactFlow, type ReactFlowProps } from '@xyflow/react'
import { type ReactNode, useMemo } from 'react'

import { GRID_SIZE } from '#renderer/geometry/boardLimits.ts'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { type BoardViewport, fitFloorAt } from '#renderer/kit/zoom/frameInRoom.ts'
import { useTextScale } from '#renderer/kit/zoom/useTextScale.ts'
import { ZOOM_CEILING, ZOOM_FLOOR } from '#renderer/kit/zoom/zoomSteps.ts'
import { useSteady } from '#renderer/shell/places/useSteady.ts'
import { usePrinting } from '#renderer/shell/preferences/usePrinting.ts'

import { nodeTypes } from '../cards/nodeTypes.ts'
import { useEditor } from '../editorShell/editorContext.ts'
import type { BoardEdge, BoardNode } from '../items/boardItems.ts'
import { linesInTabOrder } from '../keyboardWalk/tabAfterCard.ts'
import { FloatingEdge } from '../lines/FloatingEdge.tsx'
import { AlignmentGuides } from './AlignmentGuides.tsx'
import { BoardConnectionLine } from './BoardConnectionLine.tsx'
import { type LiveCards, LiveCardsContext } from './liveCardsContext.ts'
import { type DragListener, useCardDragging } from './useCardDragging.ts'
import { useLiveItems } from './useLiveItems.ts'
import { useWholeBoard } from './useWholeBoard.ts'

type FlowProps = ReactFlowProps<BoardNode, BoardEdge>

const EDGE_TYPES = { floating: FloatingEdge }
const SNAP_GRID: [number, number] = [GRID_SIZE, GRID_SIZE]
const NO_ATTRIBUTION = { hideAttribution: true }
/** Drawing only what is in view pays on larger boards. */
const VIRTUALISE_ABOVE = 50

interface BoardFlowProps {
  readonly items: {
    readonly nodes: BoardNode[]
    readonly edges: BoardEdge[]
    readonly selectedElementIds: ReadonlySet<string>
    readonly selectedConnectionIds: ReadonlySet<string>
  }
  readonly dragging: ReadonlySet<string>
  readonly setDragging: (ids: ReadonlySet<string>) => void
  readonly listener?: DragListener | undefined
  /** What the canvas reports; these stay the same functions. */
  readonly gestures: FlowProps
  /** Where the person left the board. */
  readonly kept?: BoardViewport
  readonly children: ReactNode
}

/** The cards and lines of a board on the canvas. A drag draws only this again, and in it what moves. */
export function BoardFlow({
  items,
  dragging,
  setDragging,
  listener,
  gestures,
  kept,
  children,
}: BoardFlowProps) {
  const { state, diagram, readOnly, view, pictures } = useEditor()
  const live = useLiveItems(items, state.selection)
  const { guides, ...drag } = useCardDragging(live, { dragging, setDragging, listener })
  const changes = useSteady({ ...drag, onEdgesChange: live.onEdgesChange })
  const shown = useSteady<LiveCards>({ place: live.place, backToStored: live.backToStored })
  const edges = useMemo(
    () => linesInTabOrder(live.edges, items.selectedElementIds, items.selectedConnectionIds),
    [live.edges, items.selectedElementIds, items.selectedConnectionIds],
  )
  const whole = useWholeBoard(
    { nodes: live.nodes, edges },
    pictures.capturing || pictures.exportOptions !== undefined,
  )
  const isWritable = !readOnly
  const isPrinting = usePrinting()
  const least = Math.min(ZOOM_FLOOR, fitFloorAt(useTextScale()))

  return (
    <ReactFlow<BoardNode, BoardEdge>
      nodes={whole.nodes}
      edges={whole.edges}
      data-whole={whole.isWhole ? '' : undefined}
      nodeTypes={nodeTypes}
      edgeTypes={EDGE_TYPES}
      {...gestures}
      {...changes}
      {...(kept && { defaultViewport: kept })}
      aria-label={diagram.name}
      ariaLabelConfig={useAriaLabels()}
      connectionLineComponent={BoardConnectionLine}
      connectionRadius={60}
      connectOnClick={false}
      deleteKeyCode={null}
      disableKeyboardA11y
      edgesFocusable={false}
      elevateEdgesOnSelect={false}
      elevateNodesOnSelect={false}
      maxZoom={ZOOM_CEILING}
      minZoom={least}
      multiSelectionKeyCode="Shift"
      nodesConnectable={isWritable}
      nodesDraggable={isWritable}
      onlyRenderVisibleElements={live.nodes.length > VIRTUALISE_ABOVE && !isPrinting && !whole.isBegun}
      panOnScroll
      proOptions={NO_ATTRIBUTION}
      snapGrid={SNAP_GRID}
      snapToGrid={isWritable && view.snapToGrid}
      zoomOnDoubleClick={false}
    >
      {view.showGrid && <Background gap={GRID_SIZE} size={1.4} color="var(--grid-line)" />}
      {view.showMinimap && <Overview />}
      <LiveCardsContext value={shown}>{children}</LiveCardsContext>
      <AlignmentGuides {...guides} />
    </ReactFlow>
  )
}

function useAriaLabels(): NonNullable<FlowProps['ariaLabelConfig']> {
  const { t } = useStrings()
  return useMemo(
    () => ({
      'node.a11yDescription.default': t('canvas.a11yNode'),
      'node.a11yDescription.keyboardDisabled': t('canvas.a11yNode'),
      'edge.a11yDescription.default': t('canvas.a11yEdge'),
    }),
    [t],
  )
}

function Overview() {
  const { t } = useStrings()
  return (
    <div className="bk-minimap" data-canvas-float="">
      <MiniMap<BoardNode> ariaLabel={t('canvas.minimap')} pannable zoomable nodeBorderRadius={4} />
    </div>
  )
}

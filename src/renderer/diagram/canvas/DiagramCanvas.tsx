import type { Viewport } from '@xyflow/react'
import { type ReactNode, useMemo, useRef, useState } from 'react'

import '@xyflow/react/dist/base.css'
import './diagramCanvas.css'
import { canvasRect } from '#renderer/geometry/boardLimits.ts'
import type { Point } from '#renderer/geometry/rectangles.ts'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { LogoPickerPopover } from '#renderer/kit/logos/LogoPickerPopover.tsx'
import { keptAtTextSize } from '#renderer/kit/zoom/frameInRoom.ts'
import { DENSE_LABEL_WORDS_FROM } from '#renderer/kit/zoom/readingDistance.ts'
import { useSteady } from '#renderer/shell/places/useSteady.ts'

import { useEditor } from '../editorShell/editorContext.ts'
import { BoardFocusSheet } from '../focus/BoardFocusSheet.tsx'
import { BoardFocusContext, useBoardFocusing } from '../focus/useBoardFocus.ts'
import { useLinesAfterCard } from '../keyboardWalk/tabAfterCard.ts'
import type { GroupDoors } from '../menu/boardMenu.ts'
import { CanvasMenuContext } from '../menu/canvasMenuContext.ts'
import { useBoardMenu } from '../menu/useBoardMenu.tsx'
import { usePrintFit } from '../printing/usePrintFit.ts'
import { useAskAdd } from '../requests/addRequests.ts'
import { awaitsLayout } from '../routing/awaitsLayout.ts'
import { useDragRoutePreview } from '../routing/useDragRoutePreview.ts'
import { statusOn } from '../viewSettings/useViewSettings.ts'
import { BoardChrome } from './BoardChrome.tsx'
import { BoardFlow } from './BoardFlow.tsx'
import { NO_DRAG } from './cardDragging.ts'
import { EmptyBoardNote } from './EmptyBoardNote.tsx'
import { NodeResizeContext } from './nodeResizeContext.ts'
import { RouteEditingContext } from './routeEditingContext.ts'
import { useBoardFrame } from './useBoardFrame.ts'
import { useBoardGestures } from './useBoardGestures.ts'
import { useBoardItems } from './useBoardItems.ts'
import { useBoardKeys } from './useBoardKeys.ts'
import { useConnecting } from './useConnecting.ts'
import { useNewItemInSight } from './useNewItemInSight.ts'
import { usePaletteDrops } from './usePaletteDrops.ts'
import { useReadingDistance } from './useReadingDistance.ts'
import { useLabelRequest, useRouteEditingValue } from './useRouteEditingValue.ts'
import { useSecondPress } from './useSecondPress.ts'
import { useSelectedInSight } from './useSelectedInSight.ts'
import { useStartedLine } from './useStartedLine.ts'
import { useBoardZoom } from './zoom/useBoardZoom.ts'
import { useFitBoard } from './zoom/useFitBoard.ts'

/** With more lines than this, their labels say less from afar. */
const DENSE_LINES = 24

interface DiagramCanvasProps {
  /** Of landscapes. */
  readonly groups?: GroupDoors
  /** Hears where something from the palette would land. */
  readonly onPaletteDragOver?: (at: Point | undefined) => void
  readonly children?: ReactNode
}

/** A board on which everything is drawn and edited. Each gesture leaves it as one call of the editor's actions. */
export function DiagramCanvas({ groups, onPaletteDragOver, children }: DiagramCanvasProps) {
  const { t } = useStrings()
  const { state, diagram, readOnly, viewports, board, view, layout } = useEditor()
  const { model, selection, actions } = state
  const container = useRef<HTMLDivElement>(null)
  const [dragging, setDragging] = useState(NO_DRAG)
  const [ready, setReady] = useState(false)
  const [iconFor, setIconFor] = useState<{ readonly elementId: string; readonly screen: Point }>()
  const [kept] = useState(() => keptAtTextSize(viewports.recall(diagram.id)))

  const { previewRoutes, ...listener } = useDragRoutePreview({
    model,
    diagram,
    enabled: layout.autoRoute && !readOnly,
  })
  const items = useBoardItems(layout.autoRoute ? { draggingElementIds: dragging, previewRoutes } : {})
  const focusing = useBoardFocusing(items.selectedElementIds, items.selectedConnectionIds, items.edges)
  const line = useStartedLine(container)
  const asking = useAskAdd(container)
  const attachZoom = useBoardZoom(container)
  const fitView = useFitBoard()
  const { request, editLabel } = useLabelRequest()
  const menu = useBoardMenu(container, {
    groups,
    editLabel,
    fitView: () => void fitView(),
    pickIcon: (elementId, screen) => setIconFor({ elementId, screen }),
    startConnection: line.start,
  })
  const routeEditing = useRouteEditingValue(request, menu.open)
  const shown = { cards: items.selectedElementIds, lines: items.selectedConnectionIds }
  const keepViewport = (_: unknown, viewport: Viewport) => viewports.keep(diagram.id, viewport)
  const gestures = useSteady({
    ...useBoardGestures({ shown, menu, line }),
    ...useConnecting(container, asking.askAt),
    onNodeMouseMove: focusing.onNodeMouseMove,
    onNodeMouseLeave: focusing.onNodeMouseLeave,
    onInit: () => setReady(true),
    // Of a wheel that is turned by one notch the canvas tells only the start.
    onMoveStart: keepViewport,
    onMove: keepViewport,
  })
  const keys = useBoardKeys(container, line)
  const drops = usePaletteDrops(onPaletteDragOver)

  useLinesAfterCard(container)
  useSelectedInSight(container)
  useNewItemInSight(container)
  usePrintFit(container, diagram)
  useSecondPress(container)
  useReadingDistance(
    container,
    diagram.kind === 'container' && items.edges.length > DENSE_LINES ? DENSE_LABEL_WORDS_FROM : undefined,
  )
  const { framed } = useBoardFrame({
    container,
    nodes: items.nodes,
    kept,
    awaiting: awaitsLayout(diagram),
    ready,
    emptyFrame: diagram.kind === 'layer7' ? canvasRect(diagram.geometry ?? {}) : undefined,
    drawnAs: board.showDeployment ? `deployed|${diagram.asOf ?? ''}` : 'plain',
  })

  const menuOpener = useSteady({ open: menu.openAtPointer })
  const singleSelection = selection.elementIds.length + selection.connectionIds.length === 1
  const resizing = useMemo(
    () => ({ commitResize: actions.resizePlacement, singleSelection }),
    [actions, singleSelection],
  )

  return (
    <div
      ref={attachZoom}
      className="bk-board"
      data-guide="board.canvas"
      data-kind={diagram.kind}
      data-dotted={view.showGrid ? '' : undefined}
      data-unframed={framed ? undefined : ''}
      data-lens={board.colourBy === undefined ? undefined : ''}
      data-hide-status={statusOn(view, diagram) ? undefined : ''}
      data-hide-descriptions={view.cardDescriptions ? undefined : ''}
      data-started={line.from === undefined ? undefined : ''}
      onClickCapture={line.onClickCapture}
      onDoubleClick={asking.onDoubleClick}
      {...keys}
      {...drops}
    >
      <BoardFocusContext value={focusing.focus}>
        <CanvasMenuContext value={menuOpener}>
          <RouteEditingContext value={routeEditing}>
            <NodeResizeContext value={resizing}>
              <BoardFlow
                items={items}
                dragging={dragging}
                setDragging={setDragging}
                listener={listener}
                gestures={gestures}
                {...(kept && { kept })}
              >
                <BoardChrome startedFrom={line.from} />
                {children}
              </BoardFlow>
            </NodeResizeContext>
          </RouteEditingContext>
        </CanvasMenuContext>
      </BoardFocusContext>
      <BoardFocusSheet focus={focusing.focus} />
      {diagram.kind === 'layer7' && framed && items.nodes.length === 0 && (
        <EmptyBoardNote
          key={diagram.id}
          viewId={diagram.id}
          board={container}
          readOnly={readOnly}
          onAdd={asking.askInMiddle}
          onExisting={asking.addExisting}
        />
      )}
      {line.from !== undefined && (
        <p className="bk-connect-hint" role="status" data-testid="bk-connect-hint" data-guide="board.connect">
          {t('canvas.connectHint')}
        </p>
      )}
      {menu.element}
      {iconFor && (
        <LogoPickerPopover
          anchorPosition={iconFor.screen}
          value={model.elements.find(({ id }) => id === iconFor.elementId)?.iconKey}
          onChange={(iconKey) => actions.updateElement(iconFor.elementId, { iconKey })}
          onClose={() => setIconFor(undefined)}
        />
      )}
    </div>
  )
}

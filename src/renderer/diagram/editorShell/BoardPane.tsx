/*
 * Hands one board view to the drawing component, turning the editor's parts into flat props.
 * Settings, overlay marks, selection, dialogs and layout passes are read from the parts, while the
 * diagram comes in beside them as it is shown, which may differ from the stored one. Edits that
 * create, tidy, route or add are handed over when the editor may write; when it may not, those
 * props are absent. The key to the colours is built apart, from the same overlay that the board
 * gets as its bands.
 */
import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import { aspectConfigFor } from '#renderer/model/technology/aspectColumns.ts'

import type { CanvasForDiagramProps } from '../canvas/CanvasForBoard.tsx'
import { PicturedBoard } from '../picture/PicturedBoard.tsx'
import { labelsOn } from '../viewSettings/useViewSettings.ts'
import type { EditorParts } from './editorParts.ts'

interface BoardCanvasProps {
  readonly parts: EditorParts
  /** As it is shown. */
  readonly view: StoredDiagram
}

/** The board itself, with what the editor answers for it. */
export function BoardCanvas({ parts, view }: BoardCanvasProps) {
  // The settings are renamed because the view prop is already the diagram.
  const { props, state, panel, view: settings, board, layout, requests, deletes, clicks } = parts
  const { ownership, diagrams } = props
  // The key mounts the board anew for another view, so state held inside it does not carry over.
  // Viewports, clipboard and paste count come from the parts and so outlast that change. For a
  // container view the status switch is a setting of its own, so turning it there leaves the other
  // kinds of board as they were.
  return (
    <PicturedBoard
      key={view.id}
      pictures={parts.pictures}
      bands={board.overlay}
      diagram={view}
      state={state}
      readOnly={parts.readOnly}
      onSelectionChange={panel.choose}
      autoRoute={layout.autoRoute}
      routeNote={layout.autoRouteNote}
      layoutBusy={layout.busy !== undefined}
      snapToGrid={settings.snapToGrid}
      showGrid={settings.showGrid}
      showMinimap={settings.showMinimap}
      onToggleSnapToGrid={() => settings.setSnapToGrid((on) => !on)}
      onToggleShowGrid={() => settings.setShowGrid((on) => !on)}
      onToggleMinimap={() => settings.setShowMinimap((on) => !on)}
      showLifecycle={settings.showLifecycle}
      showDescriptions={settings.cardDescriptions}
      showKey={settings.showKey}
      showStatus={view.kind === 'container' ? settings.containerStatus : settings.showStatus}
      showEdgeLabels={labelsOn(settings, view)}
      showDeployment={board.showDeployment}
      overlayMarks={board.overlayMarks}
      overlayFaded={board.overlayFaded}
      overlayLegend={colourKey(parts, view)}
      noteFor={ownership?.noteFor}
      platformTree={ownership?.platformTree}
      onElementDoubleClick={clicks.handleDoubleClick}
      onLineDoubleClick={clicks.handleLineDoubleClick}
      viewports={parts.viewports}
      clipboardRef={parts.clipboardRef}
      pasteCountRef={parts.pasteCountRef}
      onRequestRename={requests.requestRename}
      menuRequest={requests.menuRequest}
      onRequestDeleteElement={deletes.setDeleteTarget}
      onRequestDeleteConnection={deletes.requestDeleteConnection}
      onRequestDeleteSelection={deletes.requestDeleteSelection}
      {...(!parts.readOnly && {
        onCreateContainer: diagrams.onCreateContainer,
        onCreateDrawing: diagrams.onCreateDrawingFor,
        // The layout tells of its failures itself.
        onTidy: () => void layout.handleTidy().catch(() => {}),
        onTidyGroup: (groupId: string) => void layout.handleTidyGroup(groupId),
        onRouteConnections: () => void layout.handleRouteEdges(),
        onRouteConnectionsAll: () => void layout.handleRouteEdgesAll(),
        onRouteLines: (lines: readonly string[]) => void layout.handleRouteLines(lines),
        onResetRoute: (id: string) => void layout.handleResetRoute(id),
        // The arguments are typed from the handler itself, so a change to its signature reaches
        // this prop without a second list to keep.
        onSetRouteSides: (...asked: Parameters<typeof layout.handleSetRouteSides>) =>
          void layout.handleSetRouteSides(...asked),
        onAddExistingAt: ownership?.onAddExisting,
        onAskAdd: parts.adding.ask,
      })}
    />
  )
}

/** The colours of the board in words, from where they can be switched off or kept with the view. */
function colourKey(
  { board, writable }: EditorParts,
  view: StoredDiagram,
): CanvasForDiagramProps['overlayLegend'] {
  const { colourBy, overlay, lensIsOwn, chooseColourBy, keepLens } = board
  // Without a colouring there is no key at all, rather than an empty one.
  return colourBy === undefined
    ? undefined
    : {
        colourBy,
        bands: overlay,
        aspectColumns: aspectConfigFor(view),
        // Wrapped so that nothing the caller passes, such as a click event, is taken for a
        // colouring: closing means choosing with no argument.
        onClose: () => chooseColourBy(),
        onKeep: writable && lensIsOwn ? keepLens : undefined,
      }
}

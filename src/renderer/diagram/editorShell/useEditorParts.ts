/*
 * Builds the parts of the editor by calling hooks one after another, each fed with what earlier
 * ones returned: first the doors, the session and the state, then the days shown, the layout, the
 * board as drawn, and after these the requests, dialogs and pictures. `kept` is the stored view
 * with the active id, while `layout.shown` and `board` carry what is shown of it at the moment.
 * The hooks run on each render, also while `kept` is undefined, so every one of them has to cope
 * with a missing view.
 */
import { useState } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { useScopeSession } from '#renderer/session/useScopeSession.ts'

import { placesOf } from '../dialogs/placesOf.ts'
import { useEditorDialogs } from '../dialogs/useEditorDialogs.ts'
import { useEditorState } from '../editor/useEditorState.ts'
import { selectAllContent } from '../edits/selectAllContent.ts'
import { useLayoutActions } from '../layoutRuns/useLayoutActions.ts'
import { useLedBoard } from '../lines/useLedBoard.ts'
import { useBoardPictures } from '../picture/useBoardPictures.ts'
import { useDoubleClicks } from '../requests/doubleClicks.ts'
import { useEditorHandle } from '../requests/editorHandle.ts'
import { usePanelDrafts } from '../requests/panelDrafts.ts'
import { useCanvasRequests } from '../requests/useCanvasRequests.ts'
import { useDeleteRequests } from '../requests/useDeleteRequests.ts'
import { openView } from '../toolbar/openView.ts'
import { useBoardView } from '../viewSettings/useBoardView.ts'
import { labelsOn, useViewSettings } from '../viewSettings/useViewSettings.ts'
import type { AddRequests, AskedToAdd, EditorParts, EditorProps } from './editorParts.ts'
import { isLookingAway } from './shownDay/dayShown.ts'
import { useBoardDoors } from './shownDay/useBoardDoors.ts'
import { useCarriedDay } from './shownDay/useCarriedDay.ts'
import { useGoneOnDay } from './shownDay/useGoneOnDay.ts'
import { useSelectionPerLevel } from './shownDay/useSelectionPerLevel.ts'
import { useShownDays } from './shownDay/useShownDays.ts'
import { useEditorMemory } from './useEditorMemory.ts'

/** Makes what the editor is made of, in the order in which one part needs another; nothing while no view is open. */
export function useEditorParts(given: EditorProps): EditorParts | undefined {
  const { props, showView, takeWentFrom } = useBoardDoors(given)
  const { ownership } = props
  const { t } = useStrings()
  const { activeDiagramId, readOnly: isLocked } = useScopeSession()
  const state = useEditorState()
  const { model, actions } = state
  const kept = model.diagrams.find(({ id }) => id === activeDiagramId)

  // Runs even where the host hands in `viewing`, since React does not allow a hook to be called
  // conditionally. Its result then goes unused.
  const ownDays = useShownDays((id) => model.diagrams.find((view) => view.id === id)?.asOf)
  const viewing = props.viewing ?? ownDays
  const looking = isLookingAway(kept, viewing.days)
  const cameFrom = useCarriedDay(kept, viewing, takeWentFrom)
  useSelectionPerLevel(kept, cameFrom, state)

  const writable = !isLocked
  // The two are kept apart: a locked session makes `writable` false and so `readOnly` true, while
  // looking away sets `readOnly` alone. A view can thus be writable and still refuse edits for the
  // moment.
  const readOnly = !writable || looking
  const view = useViewSettings(props.preferences)
  const memory = useEditorMemory()
  const { tidyOptions, groupTidyOptions } = view
  // The `viewports` passed here are the same object that `...memory` puts into the result, so the
  // layout and the other parts share one memory.
  const layout = useLayoutActions({
    state,
    diagram: kept,
    readOnly,
    tidyOptions,
    groupTidyOptions,
    viewports: memory.viewports,
    notify: props.notify,
  })
  // Takes `layout.shown` and not `kept`, so the board follows what the layout shows at the moment.
  const board = useBoardView({
    model,
    board: layout.shown,
    looks: viewing.days,
    elsewhere: ownership,
    actions,
  })
  // The day of the board wins, and today counts only where the board looks at none.
  const day = board.lookingAt ?? props.today
  useGoneOnDay({ model, view: kept, selection: state.selection, day }, { ...props, viewing })
  const panel = usePanelDrafts(state)
  const requests = useCanvasRequests({
    editor: { selectedElement: state.selectedElement, setSelection: panel.choose },
    asked: props.requests,
    setInspectorCollapsed: view.setInspectorCollapsed,
    showView,
  })
  const deletes = useDeleteRequests({
    editor: state,
    board: kept,
    readOnly,
    today: props.today,
    unitDeletion: ownership?.unitDeletion,
  })
  const dialogs = useEditorDialogs(props.onShowShortcuts)
  const adding = useAddRequests()
  const openDiagram = (id: string) => openView({ props, state, showView }, id)
  const clicks = useDoubleClicks({
    model,
    diagram: kept,
    showOwner: (id) => ownership?.ownerOf?.(id)?.onShow,
    placesOf: (target, id) =>
      placesOf(target, id, {
        t,
        diagrams: props.diagrams,
        openDiagram,
        openDocumentation: props.onOpenDocumentation,
      }),
    openDiagram,
    setSelection: state.setSelection,
  })
  const pictures = useBoardPictures({
    doors: props,
    showEdgeLabels: kept !== undefined && labelsOn(view, kept),
    titleBlock: {
      model: board.shownModel,
      diagram: board.shownDiagram,
      lookingAt: board.lookingAt,
      showLifecycle: view.showLifecycle,
      showStatus: view.containerStatus,
      showDeployment: board.showDeployment,
      colourBy: board.colourBy,
      bands: board.overlay,
    },
    reportLayoutError: layout.reportLayoutError,
  })

  // `drawn` is compared by identity: it stays undefined as long as the layout shows the stored
  // view itself, and carries the shown one otherwise. Reading counts as busy, just as a running
  // layout does.
  useEditorHandle({
    onHandle: props.onHandle,
    activeDiagramId,
    selectedElementId: state.selectedElement?.id,
    busy: layout.busy !== undefined || layout.reading,
    drawn: layout.shown === kept ? undefined : layout.shown,
    colourBy: board.colourBy,
    tidy: (meta) => layout.handleTidy(view.tidyOptions, true, meta),
    routeEdges: (meta) => layout.handleRouteEdges(meta),
    capture: pictures.captureBoard,
    exportPicture: pictures.openExport,
    deleteSelection: deletes.requestDeleteSelected,
    requestDelete: deletes.setDeleteTarget,
    // Goes through `panel.choose`, as the canvas requests do, and selects nothing while no view is
    // open.
    selectAll: () => kept && panel.choose(selectAllContent(model, kept)),
    showShortcuts: dialogs.openHelp,
  })
  const diagram = useLedBoard(board.shownModel, board.shownDiagram, pictures.container)
  // Has to stay below the last hook. Returning earlier would change the number of hooks between
  // renders, which React rejects.
  if (!kept) return undefined
  return {
    diagram: diagram ?? kept,
    kept,
    props,
    state,
    showView,
    panel,
    readOnly,
    writable,
    looking,
    cameFrom,
    view,
    board,
    viewing,
    layout,
    requests,
    deletes,
    dialogs,
    clicks,
    adding,
    pictures,
    ...memory,
  }
}

/**
 * Holds one request at a time: asking again replaces the one before, and closing sets it back to
 * undefined.
 */
function useAddRequests(): AddRequests {
  const [request, ask] = useState<AskedToAdd>()
  return { request, ask, close: () => ask(undefined) }
}

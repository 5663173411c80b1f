import { useState } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import { useScopeSession } from '#renderer/session/useScopeSession.ts'

import { placesOf } from '../dialogs/placesOf.ts'
import { useEditorDialogs } from '../dialogs/useEditorDialogs.ts'
import { isSelectionEmpty } from '../editor/boardSelection.ts'
import { type EditorState, useEditorState } from '../editor/useEditorState.ts'
import { selectAllContent } from '../edits/selectAllContent.ts'
import { useLayoutActions } from '../layoutRuns/useLayoutActions.ts'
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
import { useSelectionPerLevel } from './shownDay/useSelectionPerLevel.ts'
import { useShownDays } from './shownDay/useShownDays.ts'
import { useEditorMemory } from './useEditorMemory.ts'
import { useKeyboard } from './useKeyboard.ts'

interface EditorNow {
  readonly parts: EditorParts
  readonly activeDiagram: StoredDiagram | undefined
  /** Takes the element in which the editor's keys hold. */
  readonly setWrapperNode: (node: HTMLElement | null) => void
}

/** Makes what the editor is made of, in the order in which one part needs another. */
export function useEditorParts(given: EditorProps): EditorNow {
  const { props, showView, takeWentFrom } = useBoardDoors(given)
  const { ownership } = props
  const { t } = useStrings()
  const { activeDiagramId, readOnly: isLocked } = useScopeSession()
  const state = useEditorState()
  const { model, actions } = state
  const activeDiagram = model.diagrams.find(({ id }) => id === activeDiagramId)

  const ownDays = useShownDays((id) => model.diagrams.find((view) => view.id === id)?.asOf)
  const viewing = props.viewing ?? ownDays
  const looking = isLookingAway(activeDiagram, viewing.days)
  const cameFrom = useCarriedDay(activeDiagram, viewing, takeWentFrom)
  useSelectionPerLevel(activeDiagram, cameFrom, state)

  const writable = !isLocked
  const readOnly = !writable || looking
  const view = useViewSettings(props.preferences)
  const memory = useEditorMemory()
  const { tidyOptions, groupTidyOptions } = view
  const layout = useLayoutActions({
    state,
    diagram: activeDiagram,
    readOnly,
    tidyOptions,
    groupTidyOptions,
    viewports: memory.viewports,
    notify: props.notify,
  })
  const board = useBoardView({
    model,
    board: layout.shown,
    viewing,
    platformTree: ownership?.platformTree,
    actions,
  })
  const requests = useCanvasRequests({
    editor: state,
    asked: props.requests,
    setInspectorCollapsed: view.setInspectorCollapsed,
    showView,
  })
  const deletes = useDeleteRequests({
    editor: state,
    board: activeDiagram,
    readOnly,
    today: props.today,
    unitDeletion: ownership?.unitDeletion,
  })
  const dialogs = useEditorDialogs(props.onShowShortcuts)
  const adding = useAddRequests()
  const openDiagram = (id: string) => openView({ props, state, showView }, id)
  const clicks = useDoubleClicks({
    model,
    diagram: activeDiagram ?? NO_VIEW,
    showOwner: (id) => ownership?.ownerOf?.(id)?.onShow,
    placesOf: (target, id) => placesOf(target, id, { t, diagrams: props.diagrams, openDiagram }),
    openDiagram,
    setSelection: state.setSelection,
  })
  const panel = usePanelDrafts(state)
  const pictures = useBoardPictures({
    doors: props,
    showEdgeLabels: activeDiagram !== undefined && labelsOn(view, activeDiagram),
    titleBlock: {
      model,
      diagram: board.shownDiagram,
      lookingAt: board.lookingAt,
      showLifecycle: view.showLifecycle,
      showStatus: view.containerStatus,
    },
    reportLayoutError: layout.reportLayoutError,
  })

  const parts: EditorParts = {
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
    layout,
    requests,
    deletes,
    dialogs,
    clicks,
    adding,
    pictures,
    ...memory,
  }
  useEditorHandle({
    onHandle: props.onHandle,
    activeDiagramId,
    selectedElementId: state.selectedElement?.id,
    busy: layout.busy !== undefined || layout.reading,
    drawn: layout.shown === activeDiagram ? undefined : layout.shown,
    colourBy: board.colourBy,
    tidy: (meta) => layout.handleTidy(view.tidyOptions, true, meta),
    routeEdges: (meta) => layout.handleRouteEdges(meta),
    capture: pictures.captureBoard,
    exportPicture: pictures.openExport,
    deleteSelection: () => deleteSelected(state, deletes),
    selectAll: () => activeDiagram && panel.choose(selectAllContent(model, activeDiagram)),
    showShortcuts: dialogs.openHelp,
  })
  const setWrapperNode = useKeyboard(parts, activeDiagram)
  return { parts, activeDiagram, setWrapperNode }
}

/** One element may also just leave the board, which is asked. */
function deleteSelected(
  { selection, selectedElement, selectedConnection }: EditorState,
  deletes: EditorParts['deletes'],
): void {
  if (selectedElement) deletes.setDeleteTarget(selectedElement.id)
  else if (selectedConnection) deletes.requestDeleteConnection(selectedConnection.id)
  else if (!isSelectionEmpty(selection)) deletes.requestDeleteSelection(selection)
}

const NO_VIEW: StoredDiagram = { id: '', kind: 'layer7', name: '', members: [] }

function useAddRequests(): AddRequests {
  const [request, ask] = useState<AskedToAdd>()
  return { request, ask, close: () => ask(undefined) }
}

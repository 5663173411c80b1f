import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'

import { ContainerCanvas, type ContainerCanvasInputs } from '../container/ContainerCanvas.tsx'
import type { BoardSelection } from '../editor/boardSelection.ts'
import type { EditorActions } from '../editor/editorActions.ts'
import { type LandscapeCanvasInputs, Layer7Canvas } from '../landscape/LandscapeCanvas.tsx'

/** What the board reads of the state of its editor. */
export interface BoardEditorState {
  readonly model: StoredModel
  readonly selection: BoardSelection
  setSelection(selection: BoardSelection): void
  readonly actions: EditorActions
}

type Handed = 'actions' | 'model' | 'onSelectionChange' | 'selection'

export interface CanvasForDiagramProps
  extends Omit<LandscapeCanvasInputs, Handed>, Omit<ContainerCanvasInputs, Handed> {
  readonly state: BoardEditorState
  /** Asked first, where a change of the selection could lose what is being written. */
  readonly onSelectionChange?: ((selection: BoardSelection) => void) | undefined
}

/** The board of a diagram, as its kind is drawn. */
export function CanvasForDiagram({
  state: { model, selection, setSelection, actions },
  onSelectionChange = setSelection,
  onTidyGroup,
  groupTidyOptions,
  onGroupTidyOptionsChange,
  onRouteLines,
  platformTree,
  ...view
}: CanvasForDiagramProps) {
  const board = { ...view, model, selection, actions, onSelectionChange }
  return view.diagram.kind === 'layer7' ? (
    <Layer7Canvas {...board} {...{ onTidyGroup, groupTidyOptions, onGroupTidyOptionsChange }} />
  ) : (
    <ContainerCanvas {...board} onRouteLines={onRouteLines} platformTree={platformTree} />
  )
}

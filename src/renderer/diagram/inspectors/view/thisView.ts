import type { TidyOptions } from '#renderer/model/boards/tidyOptions.ts'
import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'

import { selectionCount } from '../../editor/boardSelection.ts'
import type { EditorState } from '../../editor/useEditorState.ts'
import type { ViewSettings } from '../../viewSettings/useViewSettings.ts'

/** What the panel of a view needs of the editor around it. */
export interface ThisViewParts {
  /** With `onSettingsChange` a view has settings to open. */
  readonly props: { readonly diagrams: { readonly onSettingsChange?: unknown } }
  readonly state: Pick<EditorState, 'model' | 'selection' | 'setSelection'>
  readonly readOnly: boolean
  readonly view: Pick<ViewSettings, 'setTidyOptions' | 'tidyOptions'>
  readonly board: {
    /** The day on which the view is shown, when that is not today. */
    readonly lookingAt: string | undefined
    readonly shownDiagram: StoredDiagram | undefined
  }
  readonly layout: { handleTidy(options: TidyOptions): Promise<unknown> }
  readonly dialogs: ThisViewDialogs
}

export interface ThisViewDialogs {
  readonly thisViewOpen: boolean
  setThisViewOpen(open: boolean): void
  readonly thisViewTab: string
  setThisViewTab(tab: string): void
  setSettingsDiagramId(diagramId: string): void
}

/** Whether the person goes through the list of lines, which a picked line then does not close. */
export function walkingLines(
  { state: { selection }, dialogs }: Pick<ThisViewParts, 'dialogs' | 'state'>,
  { kind }: Pick<StoredDiagram, 'kind'>,
): boolean {
  const picksLines = selectionCount(selection) === selection.connectionIds.length
  return (
    dialogs.thisViewOpen &&
    dialogs.thisViewTab === 'lines' &&
    kind === 'container' &&
    picksLines &&
    selection.connectionIds.length <= 1
  )
}

import type { EditorParts } from '../../editorShell/editorParts.ts'
import { selectionCount } from '../../edits/boardSelection.ts'

/** Whether the person goes through the list of lines, which a picked line then does not close. */
export function walkingLines({ kept, state, dialogs }: EditorParts): boolean {
  const { selection } = state
  const picksLines = selectionCount(selection) === selection.connectionIds.length
  return (
    dialogs.thisViewOpen &&
    dialogs.thisViewTab === 'lines' &&
    kept.kind === 'container' &&
    picksLines &&
    selection.connectionIds.length <= 1
  )
}

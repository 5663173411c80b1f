/*
 * Puts the inspector of the current selection into a foldable column beside the view, with a seam
 * to resize it. The selection decides whether there is a column at all; width and folding live in
 * the view settings, so they outlast a change of selection. The inspector is wrapped in the draft
 * area whose surface belongs to the panel. Beside the drawing, two effects close the panel of the
 * view itself when something is picked or the view is left.
 */
import { useEffect } from 'react'

import { DraftArea } from '#renderer/kit/drafts/DraftArea.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { ColumnSeam } from '#renderer/kit/panels/ColumnSeam.tsx'
import { PANEL_LIMITS } from '#renderer/shell/preferences/panelWidths.ts'

import { isSelectionEmpty } from '../edits/boardSelection.ts'
import { walkingLines } from '../inspectors/view/walkingLines.ts'
import { useEditor } from './editorContext.ts'
import type { EditorParts } from './editorParts.ts'
import { InspectorPanel } from './InspectorPanel.tsx'
import { selectionInspector } from './SelectionInspector.tsx'

export function InspectorDock() {
  const { t } = useStrings()
  const editor = useEditor()
  const { inspectorWidth, inspectorCollapsed, setInspectorWidth, setInspectorCollapsed } = editor.view
  useThisViewCloses(editor)
  // Called as a function, not drawn as an element, so that an empty result is seen here and the
  // seam and frame go with it. The hooks stand above the return, as their order must not change.
  const inspector = selectionInspector(editor)
  if (!inspector) return null
  return (
    <>
      {!inspectorCollapsed && (
        <ColumnSeam
          region="after"
          label={t('inspector.resize')}
          width={inspectorWidth}
          limits={PANEL_LIMITS.inspector}
          onWidth={setInspectorWidth}
        />
      )}
      <InspectorPanel
        collapsed={inspectorCollapsed}
        onToggleCollapsed={() => setInspectorCollapsed((collapsed) => !collapsed)}
        width={inspectorWidth}
      >
        <DraftArea surface={editor.panel.surface}>{inspector}</DraftArea>
      </InspectorPanel>
    </>
  )
}

/** The panel of the view gives way to what is picked, and stays behind with its view. */
function useThisViewCloses(editor: EditorParts): void {
  const { setThisViewOpen } = editor.dialogs
  // While lines are being walked, a selection does not count as a pick, so the panel of the view
  // stays open.
  const isPicked = !isSelectionEmpty(editor.state.selection) && !walkingLines(editor)
  useEffect(() => {
    if (isPicked) setThisViewOpen(false)
  }, [isPicked, setThisViewOpen])
  // The cleanup does the work: it runs with the change to another view id, and when the dock is
  // unmounted.
  useEffect(() => () => setThisViewOpen(false), [editor.kept.id, setThisViewOpen])
}

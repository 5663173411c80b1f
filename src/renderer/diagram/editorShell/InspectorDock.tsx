import { useEffect } from 'react'

import { DraftArea } from '#renderer/kit/drafts/DraftArea.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { SeamResizer } from '#renderer/kit/panels/SeamResizer.tsx'
import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import { PANEL_LIMITS } from '#renderer/shell/preferences/panelWidths.ts'

import { isSelectionEmpty } from '../editor/boardSelection.ts'
import { walkingLines } from '../inspectors/view/thisView.ts'
import type { EditorParts } from './editorParts.ts'
import { InspectorPanel } from './InspectorPanel.tsx'
import { selectionInspector } from './SelectionInspector.tsx'

const LIMITS = PANEL_LIMITS.inspector

interface InspectorDockProps {
  readonly parts: EditorParts
  /** As it is stored. */
  readonly view: StoredDiagram
}

export function InspectorDock({ parts, view }: InspectorDockProps) {
  const { t } = useStrings()
  const { inspectorWidth, inspectorCollapsed, setInspectorWidth, setInspectorCollapsed } = parts.view
  useThisViewCloses(parts, view)
  const inspector = selectionInspector(parts, view)
  if (!inspector) return null
  return (
    <>
      {!inspectorCollapsed && (
        <SeamResizer
          orientation="vertical"
          region="after"
          value={inspectorWidth}
          min={LIMITS.min}
          max={LIMITS.max}
          defaultValue={LIMITS.default}
          onChange={setInspectorWidth}
          label={t('inspector.resize')}
        />
      )}
      <InspectorPanel
        collapsed={inspectorCollapsed}
        onToggleCollapsed={() => setInspectorCollapsed((collapsed) => !collapsed)}
        width={inspectorWidth}
      >
        <DraftArea surface={parts.panel.surface}>{inspector}</DraftArea>
      </InspectorPanel>
    </>
  )
}

/** The panel of the view gives way to what is picked, and stays behind with its view. */
function useThisViewCloses(parts: EditorParts, view: StoredDiagram): void {
  const { setThisViewOpen } = parts.dialogs
  const isPicked = !isSelectionEmpty(parts.state.selection) && !walkingLines(parts, view)
  useEffect(() => {
    if (isPicked) setThisViewOpen(false)
  }, [isPicked, setThisViewOpen])
  useEffect(() => () => setThisViewOpen(false), [view.id, setThisViewOpen])
}

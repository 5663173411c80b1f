import type { ReactNode } from 'react'

import type { Element } from '#renderer/model/kinds/element.ts'

import { isSelectionEmpty } from '../edits/boardSelection.ts'
import { ElementInspector } from '../inspectors/element/ElementInspector.tsx'
import { DomainGroupInspector } from '../inspectors/group/DomainGroupInspector.tsx'
import { ConnectionInspector } from '../inspectors/line/ConnectionInspector.tsx'
import { MultiSelectionInspector } from '../inspectors/selection/MultiSelectionInspector.tsx'
import { ThisViewPanel } from '../inspectors/view/ThisViewPanel.tsx'
import { walkingLines } from '../inspectors/view/walkingLines.ts'
import { useEditor } from './editorContext.ts'
import type { EditorParts } from './editorParts.ts'

export function SelectionInspector() {
  return selectionInspector(useEditor())
}

/** What there is to say of what is selected, else of the view; nothing where neither has anything. */
export function selectionInspector(editor: EditorParts): ReactNode {
  const { kept: view, props, state, dialogs } = editor
  const { selectedElement, selectedConnection, selectedDomainGroup, selection } = state
  if (walkingLines(editor)) return <ThisViewPanel />
  if (selectedElement) return <SelectedElementInspector element={selectedElement} />
  if (selectedConnection) return <ConnectionInspector line={selectedConnection} />
  if (selectedDomainGroup !== undefined) return <DomainGroupInspector id={selectedDomainGroup} />
  if (!isSelectionEmpty(selection)) return <MultiSelectionInspector />
  return props.pages?.inspector?.(view) ?? (dialogs.thisViewOpen && <ThisViewPanel />)
}

function SelectedElementInspector({ element }: { readonly element: Element }) {
  const editor = useEditor()
  const { kept: view, props, state, readOnly, writable, looking } = editor
  const { ownership, diagrams, onRequestLogoUpload } = props
  return (
    <ElementInspector
      {...ownership?.answersFor?.(element, { readOnly: !writable })}
      element={ownership?.asDefined?.(element) ?? element}
      model={state.model}
      diagram={view}
      day={editor.board.lookingAt ?? props.today}
      readOnly={readOnly}
      actions={state.actions}
      onRequestDelete={() => editor.deletes.setDeleteTarget(element.id)}
      renameRequest={editor.requests.renameRequest}
      owned={ownership?.ownerOf?.(element.id)}
      onOpenDocumentation={props.onOpenDocumentation}
      onOpenDrawing={diagrams.open?.drawing}
      onOpenView={editor.showView}
      plans={props.plans}
      records={props.records}
      dayShown={looking ? editor.board.lookingAt : undefined}
      {...(!readOnly && {
        onRequestLogoUpload,
        onOpenViewSettings: () => editor.dialogs.setSettingsDiagramId(view.id),
        onReplace: props.onReplace,
        onCreateContainer: diagrams.onCreateContainer,
        onCreateDrawing: diagrams.onCreateDrawingFor,
      })}
    />
  )
}

import type { ReactNode } from 'react'

import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import type { Element } from '#renderer/model/kinds/element.ts'

import { EMPTY_SELECTION, isSelectionEmpty } from '../editor/boardSelection.ts'
import { ElementInspector } from '../inspectors/element/ElementInspector.tsx'
import { DomainGroupInspector } from '../inspectors/group/DomainGroupInspector.tsx'
import { ConnectionInspector } from '../inspectors/line/ConnectionInspector.tsx'
import { MultiSelectionInspector } from '../inspectors/selection/MultiSelectionInspector.tsx'
import { walkingLines } from '../inspectors/view/thisView.ts'
import { ThisViewPanel } from '../inspectors/view/ThisViewPanel.tsx'
import type { EditorParts } from './editorParts.ts'

interface SelectionInspectorProps {
  readonly parts: EditorParts
  readonly view: StoredDiagram
}

export function SelectionInspector({ parts, view }: SelectionInspectorProps) {
  return selectionInspector(parts, view)
}

/** What there is to say of what is selected, else of the view; nothing where neither has anything. */
export function selectionInspector(parts: EditorParts, view: StoredDiagram): ReactNode {
  const { props, state, readOnly, layout, deletes, dialogs } = parts
  const { selectedElement, selectedConnection, selectedDomainGroup, selection, model, actions } = state
  const { groupTidyOptions, setGroupTidyOptions } = parts.view
  const closeView = () => dialogs.setThisViewOpen(false)
  if (walkingLines(parts, view)) {
    const leave = () => {
      closeView()
      parts.panel.choose(EMPTY_SELECTION)
    }
    return <ThisViewPanel parts={parts} view={view} onClose={leave} />
  }
  if (selectedElement) return <SelectedElementInspector parts={parts} view={view} element={selectedElement} />
  if (selectedConnection) {
    return (
      <ConnectionInspector
        connection={selectedConnection}
        model={model}
        diagram={view}
        readOnly={readOnly}
        actions={actions}
        onOpenLanding={parts.clicks.handleLineDoubleClick}
        {...(!readOnly && {
          onResetRoute: (id: string) => void layout.handleResetRoute(id),
          onSetRouteSides: (...asked: Parameters<typeof layout.handleSetRouteSides>) =>
            void layout.handleSetRouteSides(...asked),
          onRequestDelete: deletes.requestDeleteConnection,
        })}
      />
    )
  }
  if (selectedDomainGroup !== undefined) {
    return (
      <DomainGroupInspector
        key={selectedDomainGroup}
        name={selectedDomainGroup}
        diagram={view}
        elements={model.elements}
        readOnly={readOnly}
        actions={actions}
        tidyOptions={groupTidyOptions}
        {...(!readOnly && {
          onTidy: (id: string) => void layout.handleTidyGroup(id),
          onTidyOptionsChange: setGroupTidyOptions,
        })}
      />
    )
  }
  if (!isSelectionEmpty(selection)) {
    return (
      <MultiSelectionInspector
        selection={selection}
        model={model}
        diagram={view}
        readOnly={readOnly}
        actions={actions}
        onSelectionChange={state.setSelection}
        {...(!readOnly && {
          onRequestLogoUpload: props.onRequestLogoUpload,
          onRequestDelete: deletes.requestDeleteSelection,
        })}
      />
    )
  }
  const ofScope = props.pages?.inspector?.(view)
  if (ofScope || !dialogs.thisViewOpen) return ofScope
  return <ThisViewPanel parts={parts} view={view} onClose={closeView} />
}

interface SelectedElementProps extends SelectionInspectorProps {
  readonly element: Element
}

function SelectedElementInspector({ parts, view, element }: SelectedElementProps) {
  const { props, state, readOnly, writable, looking } = parts
  const { ownership, diagrams, onRequestLogoUpload } = props
  return (
    <ElementInspector
      {...ownership?.answersFor?.(element, { readOnly: !writable })}
      element={element}
      model={state.model}
      diagram={view}
      readOnly={readOnly}
      actions={state.actions}
      onRequestDelete={() => parts.deletes.setDeleteTarget(element.id)}
      renameRequest={parts.requests.renameRequest}
      owned={ownership?.ownerOf?.(element.id)}
      onOpenDrawing={diagrams.open?.drawing}
      onOpenView={parts.showView}
      plans={props.plans}
      records={props.records}
      dayShown={looking ? parts.board.lookingAt : undefined}
      {...(!readOnly && {
        onRequestLogoUpload,
        onReplace: props.onReplace,
        onCreateContainer: diagrams.onCreateContainer,
        onCreateDrawing: diagrams.onCreateDrawingFor,
      })}
    />
  )
}

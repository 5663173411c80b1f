import { leaveWithDrafts } from '#renderer/kit/drafts/leaveWithDrafts.ts'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { DocumentationPage } from '#renderer/lazyParts.ts'
import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import type { Element } from '#renderer/model/kinds/element.ts'
import { useScopeSession } from '#renderer/session/useScopeSession.ts'

import { useEditorState } from '../../editor/useEditorState.ts'
import type { EditorProps } from '../../editorShell/editorParts.ts'
import { elementMenu } from '../element/elementMenu.ts'
import { type ElementRecord, elementSections } from './elementSections.tsx'
import { LinesToNowhere } from './LinesToNowhere.tsx'

interface EditorDocumentationPageProps {
  readonly elementId: string
  /** What the editor under the page is handed too. */
  readonly editor: EditorProps
  /** To where the person came from. */
  readonly onBack: () => void
  readonly onClose: () => void
  /** Asks about a deletion; absent where no view is open that could ask. */
  readonly onDelete: ((elementId: string) => void) | undefined
}

/** Stands for the view where none is open. */
const NO_VIEW: StoredDiagram = { id: '', kind: 'layer7', name: '', members: [] }

/** The record of an element on a page of its own, with all that the inspector of a board says of it. */
export function EditorDocumentationPage({
  elementId,
  editor,
  onBack,
  onClose,
  onDelete,
}: EditorDocumentationPageProps) {
  const { t } = useStrings()
  const { activeDiagramId, readOnly } = useScopeSession()
  const { actions, model } = useEditorState()
  const { diagrams, onReplace, ownership } = editor
  const view = model.diagrams.find(({ id }) => id === activeDiagramId)
  const owned = ownership?.ownerOf?.(elementId)

  /** What opens over a view needs the page to go first, and with it what is typed there. */
  const leavingFirst = (act: ((id: string) => void) | undefined) =>
    act &&
    ((id: string) =>
      leaveWithDrafts(() => {
        onClose()
        act(id)
      }))
  const recordOf = (element: Element): ElementRecord => ({
    ...ownership?.answersFor?.(element, { readOnly }),
    element: ownership?.asDefined?.(element) ?? element,
    model,
    diagram: view ?? NO_VIEW,
    readOnly,
    actions,
    owned,
    plans: editor.plans,
    records: editor.records,
    onOpenView: editor.onShowView,
    onOpenDrawing: diagrams.open?.drawing,
    onShowRecord: editor.onOpenDocumentation,
    ...(!readOnly && {
      // Its plan will take the place of the page.
      onReplace: onReplace && ((id: string) => leaveWithDrafts(() => onReplace(id))),
      onCreateContainer: diagrams.onCreateContainer,
      onCreateDrawing: leavingFirst(diagrams.onCreateDrawingFor),
    }),
  })

  return (
    <DocumentationPage
      elementId={elementId}
      viewId={view?.id}
      ownersText={owned?.fields.includes('description') ? (owned.description ?? '') : undefined}
      nameLocked={owned?.fields.includes('name') ?? false}
      leftOfGone={<LinesToNowhere {...{ elementId, model, readOnly, actions }} />}
      onWrite={actions.updateElement}
      sectionsOf={(element) => elementSections(recordOf(element), t)}
      menuOf={(element) => {
        const remove = leavingFirst(onDelete)
        const record = { ...recordOf(element), onRequestDelete: remove && (() => remove(element.id)) }
        return elementMenu(record, t, { drawing: true, kinds: false })
      }}
      onShow={(id) => editor.onOpenDocumentation?.(id)}
      onBack={onBack}
      onClose={onClose}
    />
  )
}

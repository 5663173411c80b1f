import { useEffect } from 'react'

import { EditorDocumentationPage } from '#renderer/diagram/inspectors/recordPage/EditorDocumentationPage.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { PageDialog } from '#renderer/kit/pages/PageDialog.tsx'
import { PageState } from '#renderer/kit/pages/PageState.tsx'
import { documentedElements } from '#renderer/model/documents/documentedElements.ts'
import { isStandIn } from '#renderer/model/elements/standIns.ts'
import { useUnreadInstead } from '#renderer/records/unread/unreadRecords.ts'
import { useFrameStore, usePlace } from '#renderer/shell/frame/usePlace.ts'
import { goBackFrom } from '#renderer/shell/navigation/goInHistory.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'

import { useEditorProps } from '../editor/useEditorProps.ts'
import { useReplacing } from '../editor/useReplacing.tsx'
import { useWorkspace } from '../workspaceParts.ts'

/** The record of one element, with its text. */
export function DocumentHost() {
  const { id = '' } = usePlace()
  const { moves } = useParts()
  const { diagrams, readOnly, renderer, session } = useWorkspace()
  const editor = useEditorProps()
  const { onReplace, dialog } = useReplacing()
  const canAsk = !readOnly && session.activeDiagramId !== ''
  return (
    <>
      <EditorDocumentationPage
        elementId={id}
        editor={{
          ...editor,
          diagrams: { ...editor.diagrams, onCreateContainer: diagrams.addContainerDiagram },
          onReplace,
        }}
        onBack={() => goBackFrom('document') || moves.close()}
        onClose={moves.close}
        onDelete={canAsk ? (element) => renderer.editorHandle.current?.requestDelete(element) : undefined}
      />
      {dialog}
    </>
  )
}

/**
 * The documentation of a scope begins with what is selected, else where the list beside it does: with those that the scope
 * itself defines, if its view shows any.
 */
export function DocumentationHost() {
  const { t } = useStrings()
  const frame = useFrameStore()
  const { moves } = useParts()
  const { renderer, session } = useWorkspace()
  const unread = useUnreadInstead('elements')
  const model = session.indexed()
  const view = model.diagrams.get(session.activeDiagramId)
  const beside = documentedElements(model, view).flatMap(({ elements }) => elements)
  const among = beside.length > 0 ? beside : [...model.elements.values()]
  const first = (among.find((element) => !isStandIn(element)) ?? among[0])?.id
  useEffect(() => {
    const id = renderer.operations.selected() ?? first
    const { place } = frame.get()
    if (id !== undefined) frame.set({ place: { ...place, page: 'document', id } })
  }, [frame, renderer, first])
  if (first !== undefined) return null
  return (
    <PageDialog aria-label={t('common.documentation')} onClose={moves.close}>
      <PageState
        state="empty"
        title={t('common.documentation')}
        body={t('shell.noElements')}
        {...unread}
        action={{
          label: t('register.emptyGo'),
          onPress: () => goBackFrom('documentation') || moves.close(),
        }}
      />
    </PageDialog>
  )
}

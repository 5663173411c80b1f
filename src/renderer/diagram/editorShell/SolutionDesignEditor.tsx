import { ReactFlowProvider } from '@xyflow/react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { LogoLibraryProvider } from '#renderer/kit/logos/LogoLibraryProvider.tsx'
import { useScopeSession } from '#renderer/session/useScopeSession.ts'

import type { EditorProps } from './editorParts.ts'
import { NoView } from './NoView.tsx'
import { OpenView } from './OpenView.tsx'
import { useEditorParts } from './useEditorParts.ts'

/** The editor of the views of an open scope. */
export function SolutionDesignEditor(props: EditorProps) {
  return (
    <ReactFlowProvider>
      <LogoLibraryProvider library={useScopeSession().logoLibrary}>
        <EditorBody {...props} />
      </LogoLibraryProvider>
    </ReactFlowProvider>
  )
}

function EditorBody(props: EditorProps) {
  const { t } = useStrings()
  const { model } = useScopeSession()
  const editor = useEditorParts(props)
  if (editor) return <OpenView editor={editor} />
  return model.diagrams.length === 0 ? (
    <NoView diagrams={props.diagrams} />
  ) : (
    <p className="bk-noview">{t('error.diagramNotFound')}</p>
  )
}

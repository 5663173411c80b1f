import { SolutionDesignEditor } from '#renderer/diagram/editorShell/BoardEditor.tsx'
import { ErrorBoundary } from '#renderer/kit/errors/ErrorBoundary.tsx'
import { usePlaceHost } from '#renderer/kit/pages/placeHostContext.ts'

import type { WorkspaceParts } from '../workspaceParts.ts'
import { useEditorInputs } from './editorInputs.ts'

/** The editor of the scope's views. Nothing reaches it while a page stands over it. */
export function WorkspaceEditor({ parts }: { readonly parts: WorkspaceParts }) {
  const { diagnostics, crash } = parts.props.host
  const inputs = useEditorInputs(parts)
  const pageUp = usePlaceHost()?.pageUp ?? false
  return (
    <div style={{ display: 'contents' }} inert={pageUp}>
      <ErrorBoundary where="editor" diagnostics={diagnostics} controls={crash}>
        <SolutionDesignEditor key={parts.session.editorKey} {...inputs} />
      </ErrorBoundary>
    </div>
  )
}

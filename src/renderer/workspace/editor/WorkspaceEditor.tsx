import { SolutionDesignEditor } from '#renderer/diagram/editorShell/SolutionDesignEditor.tsx'
import { usePlaceHost } from '#renderer/kit/pages/placeHostContext.ts'
import { useScopeSession } from '#renderer/session/useScopeSession.ts'
import { ShellBoundary } from '#renderer/shell/window/ShellBoundary.tsx'

import { useEditorProps } from './useEditorProps.ts'

/** The editor of the scope's views. Nothing reaches it while a page stands over it. */
export function WorkspaceEditor() {
  const { editorKey } = useScopeSession()
  const editor = useEditorProps()
  const pageUp = usePlaceHost()?.pageUp ?? false
  return (
    <div style={{ display: 'contents' }} inert={pageUp}>
      <ShellBoundary where="editor">
        <SolutionDesignEditor key={editorKey} {...editor} />
      </ShellBoundary>
    </div>
  )
}

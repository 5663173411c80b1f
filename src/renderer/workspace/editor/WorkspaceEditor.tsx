import type { CSSProperties } from 'react'

import { SolutionDesignEditor } from '#renderer/diagram/editorShell/SolutionDesignEditor.tsx'
import { usePlaceHost } from '#renderer/kit/pages/placeHostContext.ts'
import { useScopeSession } from '#renderer/session/useScopeSession.ts'
import { ShellBoundary } from '#renderer/shell/window/ShellBoundary.tsx'

import { useEditorProps } from './useEditorProps.ts'
import { useReplacing } from './useReplacing.tsx'

/** Views take their height from this, and not from the window, part of which a notice may take. */
const BELOW_NOTICES: CSSProperties = { display: 'flex', flex: 1, flexDirection: 'column', minHeight: 0 }

/** The editor of the scope's views. Nothing reaches it while a page stands over it. */
export function WorkspaceEditor() {
  const { editorKey } = useScopeSession()
  const editor = useEditorProps()
  const pageUp = usePlaceHost()?.pageUp ?? false
  const { onReplace, dialog } = useReplacing()
  return (
    <div style={BELOW_NOTICES} inert={pageUp}>
      <ShellBoundary where="editor">
        <SolutionDesignEditor key={editorKey} {...editor} onReplace={onReplace} />
        {dialog}
      </ShellBoundary>
    </div>
  )
}

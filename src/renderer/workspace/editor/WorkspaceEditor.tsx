import { SolutionDesignEditor } from '#renderer/diagram/editorShell/BoardEditor.tsx'

import type { WorkspaceParts } from '../workspaceParts.ts'
import { useEditorInputs } from './editorInputs.ts'

export function WorkspaceEditor({ parts }: { parts: WorkspaceParts }) {
  return <SolutionDesignEditor key={parts.session.editorKey} {...useEditorInputs(parts)} />
}

import { useCallback, useState } from 'react'

export interface EditorDialogState {
  readonly helpOpen: boolean
  setHelpOpen(open: boolean): void
  openHelp(): void
  readonly renameDiagramTarget: RenameTarget | undefined
  setRenameDiagramTarget(target: RenameTarget | undefined): void
}

export interface RenameTarget {
  readonly id: string
  readonly name: string
}

/** Which questions and sheets of an editor are open. */
export function useEditorDialogs(hostSheet: (() => void) | undefined): EditorDialogState {
  const [helpOpen, setHelpOpen] = useState(false)
  const [renameDiagramTarget, setRenameDiagramTarget] = useState<RenameTarget>()
  const openHelp = useCallback(() => (hostSheet ? hostSheet() : setHelpOpen(true)), [hostSheet])
  return { helpOpen, setHelpOpen, openHelp, renameDiagramTarget, setRenameDiagramTarget }
}

/*
 * Keeps what is open in an editor as separate pieces of React state behind one hook. Opening one
 * closes none of the others, and all start closed. The state lives as long as the component that
 * calls the hook.
 */
import { useCallback, useState } from 'react'

export interface EditorDialogState {
  readonly helpOpen: boolean
  setHelpOpen(open: boolean): void
  openHelp(): void
  readonly searchOpen: boolean
  setSearchOpen(open: boolean): void
  /**
   * There is no flag beside it: undefined means that nothing is being renamed.
   */
  readonly renameDiagramTarget: RenameTarget | undefined
  setRenameDiagramTarget(target: RenameTarget | undefined): void
  readonly thisViewOpen: boolean
  setThisViewOpen(open: boolean): void
  readonly thisViewTab: string
  setThisViewTab(tab: string): void
  /** The view whose settings are open. */
  readonly settingsDiagramId: string | undefined
  setSettingsDiagramId(diagramId: string | undefined): void
}

interface RenameTarget {
  readonly id: string
  readonly name: string
}

/** Which questions, sheets and panels of an editor are open. A sheet of keys around it tells of more than its own. */
export function useEditorDialogs(showShortcuts?: () => void): EditorDialogState {
  const [helpOpen, setHelpOpen] = useState(false)
  const [searchOpen, setSearchOpen] = useState(false)
  const [renameDiagramTarget, setRenameDiagramTarget] = useState<RenameTarget>()
  const [thisViewOpen, setThisViewOpen] = useState(false)
  const [thisViewTab, setThisViewTab] = useState('properties')
  const [settingsDiagramId, setSettingsDiagramId] = useState<string>()
  // With showShortcuts given, helpOpen stays false, as only the other sheet is asked to open. The
  // function keeps its identity until showShortcuts changes, so a caller that passes a new one on
  // each render loses that.
  const openHelp = useCallback(() => (showShortcuts ? showShortcuts() : setHelpOpen(true)), [showShortcuts])
  return {
    helpOpen,
    setHelpOpen,
    openHelp,
    searchOpen,
    setSearchOpen,
    renameDiagramTarget,
    setRenameDiagramTarget,
    thisViewOpen,
    setThisViewOpen,
    thisViewTab,
    setThisViewTab,
    settingsDiagramId,
    setSettingsDiagramId,
  }
}

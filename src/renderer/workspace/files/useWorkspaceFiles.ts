import { type RefObject, useRef } from 'react'

import { ALLOWED_TYPES as LOGO_TYPES } from '#renderer/kit/logos/readLogoFile.ts'
import { type FilePicker, useFilePicker } from '#renderer/shell/workingFiles/useFilePicker.tsx'
import type { AdoptScopes, WorkingFileSeams } from '#renderer/shell/workingFiles/workingFileSeams.ts'

import { type ScopeFiles, type ScopeFilesGiven, useProjectFiles } from './useScopeFiles.ts'

interface WorkspaceFilesGiven extends Pick<
  ScopeFilesGiven,
  'below' | 'carryOut' | 'notify' | 'onPutBack' | 'putPicture' | 'readScope' | 's' | 'session'
> {
  readonly seams: WorkingFileSeams
  readonly onAdoptScopes: AdoptScopes
  onTreeChanged(): void
  onGoHome(path: string): void
}

export interface WorkspaceFiles {
  readonly files: ScopeFiles
  readonly pickers: { readonly document: FilePicker; readonly logo: FilePicker }
  /** Says whether the scope may be replaced. A screen that can keep its present state puts its own here. */
  readonly safeguardRef: RefObject<() => Promise<boolean>>
}

/** The files of an open scope, joined to the tree that it lies in. */
export function useWorkspaceFiles(given: WorkspaceFilesGiven): WorkspaceFiles {
  const { seams, session, onAdoptScopes, onTreeChanged, onGoHome } = given
  const safeguardRef = useRef(async () => true)
  const files = useProjectFiles({
    ...given,
    ...seams,
    async adoptWorkingSet(opened, options) {
      try {
        return await onAdoptScopes(opened, options)
      } finally {
        // A landing that failed may have written part of it.
        onTreeChanged()
      }
    },
    beforeReplace: () => safeguardRef.current(),
    onNothingToDraw: () => onGoHome(session.snapshot().path),
  })
  const document = useFilePicker({
    accept: seams.interchange.accepts,
    onPick: (file) => void files.openFile(file),
    testId: 'document-input',
  })
  const logo = useFilePicker({
    accept: LOGO_TYPES.join(','),
    onPick: (file) => void files.addLogo(file),
    testId: 'logo-input',
  })
  return { files, pickers: { document, logo }, safeguardRef }
}

import { type RefObject, useRef } from 'react'

import { ALLOWED_TYPES as LOGO_TYPES } from '#renderer/kit/logos/readLogoFile.ts'
import { isScopeBelow } from '#renderer/model/kinds/scopePaths.ts'
import { flattenScopes } from '#renderer/model/treeIndex/scopeTree.ts'
import type { ModelSession } from '#renderer/session/modelSession/modelSession.ts'
import type { ScopeWriter } from '#renderer/session/scopeWrites/scopeWriter.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { type FilePicker, useFilePicker } from '#renderer/shell/workingFiles/useFilePicker.tsx'

import { type ScopeFiles, useProjectFiles } from './useScopeFiles.ts'

export interface WorkspaceFiles {
  readonly files: ScopeFiles
  readonly pickers: { readonly document: FilePicker; readonly logo: FilePicker }
  /** Says whether the scope may be replaced. A screen that can keep its present state puts its own here. */
  readonly safeguardRef: RefObject<() => Promise<boolean>>
}

/** The files of an open scope, joined to the tree that it lies in. */
export function useWorkspaceFiles(
  session: ModelSession,
  writer: ScopeWriter,
  /** Parts of the scope did not read, and a file may put them back. */
  recovering: boolean,
): WorkspaceFiles {
  const { moves, organisation, services, workingFiles, writes } = useParts()
  const { path } = writer.scope
  const safeguardRef = useRef(async () => true)
  const files = useProjectFiles({
    ...workingFiles,
    session,
    putPicture: writer.put,
    carryOut: writes.carryOut,
    readScope: writes.readScope,
    onPutBack: recovering ? moves.readAgain : undefined,
    below: flattenScopes(organisation.tree).filter((scope) => isScopeBelow(scope.path, path)).length,
    notify: services.toasts.notify,
    s: services.s,
    async adoptWorkingSet(opened, options) {
      try {
        return await writes.adoptScopes(opened, options)
      } finally {
        // A landing that failed may have written part of it.
        writes.treeChanged()
      }
    },
    beforeReplace: () => safeguardRef.current(),
    onNothingToDraw: () => moves.go({ scope: path, page: 'home' }),
  })
  const document = useFilePicker({
    accept: workingFiles.interchange.accepts,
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

import { ALLOWED_TYPES as LOGO_TYPES } from '#renderer/kit/logos/readLogoFile.ts'
import { isScopeBelow } from '#renderer/model/kinds/scopePaths.ts'
import { flattenScopes } from '#renderer/model/treeIndex/scopeTree.ts'
import type { ModelSession } from '#renderer/session/modelSession/modelSession.ts'
import type { WorkspaceDocument } from '#renderer/session/saving/useWorkspaceDocument.ts'
import type { ScopeWriter } from '#renderer/session/scopeWrites/scopeWriter.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { type FilePicker, useFilePicker } from '#renderer/shell/workingFiles/useFilePicker.tsx'
import { reasonIn } from '#shared/words/reasonOf.ts'

import { type ScopeFiles, useProjectFiles } from './useScopeFiles.ts'

export interface WorkspaceFiles {
  readonly files: ScopeFiles
  readonly pickers: { readonly document: FilePicker; readonly logo: FilePicker }
}

/** The files of an open scope, joined to the tree that it lies in. */
export function useWorkspaceFiles(
  session: ModelSession,
  writer: ScopeWriter,
  /** Parts of the scope did not read, and a file may put them back. */
  recovering: boolean,
  document: Pick<WorkspaceDocument, 'flush' | 'status' | 'takeTheirs'>,
): WorkspaceFiles {
  const { moves, organisation, services, workingFiles, writes } = useParts()
  const { path } = writer.scope
  const { notify } = services.toasts
  const { s } = services
  const files = useProjectFiles({
    ...workingFiles,
    session,
    putPicture: writer.put,
    carryOut: writes.carryOut,
    readScopes: writes.readScopes,
    onPutBack: recovering ? moves.readAgain : undefined,
    below: flattenScopes(organisation.tree)
      .map((scope) => scope.path)
      .filter((below) => isScopeBelow(below, path)),
    notify,
    s,
    async adoptWorkingSet(opened, options) {
      // A landing that failed may have written part of it.
      const brought = await writes.adoptScopes(opened, options).finally(() => writes.treeChanged())
      // What had changed elsewhere is replaced too, so that nothing is left to choose.
      if (!options?.putBack && document.status() === 'external-changed') await document.takeTheirs()
      return brought
    },
    async beforeReplace() {
      try {
        // The history keeps what is stored as the file lands.
        await document.flush()
        return true
      } catch (cause) {
        notify(s('history.failedBeforeReplace', { message: reasonIn(cause, s) }), 'error')
        return false
      }
    },
    onNothingToDraw: () => moves.go({ scope: path, page: 'home' }),
  })
  const picker = useFilePicker({
    accept: workingFiles.interchange.accepts,
    onPick: (file) => void files.openFile(file),
    testId: 'document-input',
  })
  const logo = useFilePicker({
    accept: LOGO_TYPES.join(','),
    onPick: (file) => void files.addLogo(file),
    testId: 'logo-input',
  })
  return { files, pickers: { document: picker, logo } }
}

import { useMemo } from 'react'

import { takenLogoKeys } from '#renderer/kit/logos/logoLibrary.ts'
import { readLogoFile } from '#renderer/kit/logos/readLogoFile.ts'
import { readImageFile } from '#renderer/model/pictures/newPictureFile.ts'
import type { ScopeWriter } from '#renderer/session/scopeWrites/scopeWriter.ts'
import { useLatest } from '#renderer/shell/places/useLatest.ts'
import type { FileLanding } from '#renderer/shell/workingFiles/landWorkingFile.ts'
import { saveWorkingFile } from '#renderer/shell/workingFiles/saveWorkingFile.ts'
import { tellFailure } from '#renderer/shell/workingFiles/tellFailure.ts'
import { unsealAndLand } from '#renderer/shell/workingFiles/unsealAndLand.ts'
import type { CarryTree, WorkingFileSeams } from '#renderer/shell/workingFiles/workingFileSeams.ts'

import { type ScopeLanding, landOverScope } from './scopeLanding.ts'

export interface ScopeFilesGiven
  extends ScopeLanding, WorkingFileSeams, Pick<FileLanding, 'beforeReplace' | 'below'> {
  readonly carryOut: CarryTree
  readonly putPicture: ScopeWriter['put']
}

export interface ScopeFiles {
  saveWorkingFile(): Promise<void>
  openFile(file: File): Promise<void>
  openDocument(name: string, bytes: Uint8Array): Promise<void>
  addLogo(file: File): Promise<void>
  /** Answers the picture's name; nothing where the person was told why not. */
  addImage(file: File): Promise<string | undefined>
  removeImage(name: string): void
}

/** What a person does with files while a scope is open. The answer stays the same through its life. */
export function useProjectFiles(given: ScopeFilesGiven): ScopeFiles {
  const latest = useLatest(given)
  return useMemo(() => {
    const files: ScopeFiles = {
      saveWorkingFile() {
        const { carryOut, session } = latest.current
        return saveWorkingFile({
          ...latest.current,
          // With what is not written yet.
          carry: (choice) => carryOut([session.snapshot()], choice),
        })
      },
      async openFile(file) {
        const { documents } = latest.current
        try {
          await files.openDocument(file.name, await documents.readBytes(file))
        } catch (cause) {
          tellFailure(cause, 'shell.processFailed', latest.current)
        }
      },
      openDocument(name, bytes) {
        const { session, adoptWorkingSet, onPutBack, readScopes, below, keepsHistory } = latest.current
        const { path, model } = session.snapshot()
        return unsealAndLand(latest.current, {
          name,
          bytes,
          into: { path, name: model.name },
          here: (opened) => landOverScope(latest.current, opened),
          read: readScopes,
          saveCopyFirst: files.saveWorkingFile,
          beforeReplace: async () => (await latest.current.beforeReplace?.()) ?? true,
          ...(below !== undefined && { below }),
          keepsHistory,
          ...(onPutBack && adoptWorkingSet && { puttingBack: true }),
          notify: latest.current.notify,
          s: latest.current.s,
        })
      },
      async addLogo(file) {
        const { documents, session, notify, s } = latest.current
        const taken = takenLogoKeys(session.currentLibrary())
        try {
          const logo = await readLogoFile(file, taken, (each) => documents.readDataUrl(each))
          session.setLogoLibrary((library) => [logo, ...library])
          notify(s('shell.logoAdded', { name: logo.label }), 'success')
        } catch (cause) {
          tellFailure(cause, 'shell.processFailed', latest.current)
        }
      },
      async addImage(file) {
        const { documents, putPicture, session } = latest.current
        try {
          const taken = session.currentImages().map((image) => image.name)
          const { name, bytes } = await readImageFile(file, taken, () => documents.readBytes(file))
          const entry = await putPicture(name, bytes)
          session.setImageLibrary((library) => [...library, entry])
          return entry.name
        } catch (cause) {
          tellFailure(cause, 'shell.processFailed', latest.current)
          return undefined
        }
      },
      removeImage: (name) =>
        latest.current.session.setImageLibrary((library) => library.filter((image) => image.name !== name)),
    }
    return files
  }, [latest])
}

import { ROOT_SCOPE, isScopeBelow } from '#renderer/model/scopes/scopePaths.ts'
import type { ScopeSummary } from '#renderer/model/scopes/scopeSummary.ts'
import { flattenScopes } from '#renderer/model/scopes/scopeTree.ts'
import type { HomeFilesDoor } from '#renderer/shell/parts/commands.ts'
import type { TreeWrites } from '#renderer/shell/parts/shellParts.ts'
import { useLatest } from '#renderer/shell/places/useLatest.ts'
import { saveWorkingFile } from '#renderer/shell/workingFiles/saveWorkingFile.ts'
import { tellFailure } from '#renderer/shell/workingFiles/tellFailure.ts'
import { unsealAndLand } from '#renderer/shell/workingFiles/unsealAndLand.ts'
import { type FilePicker, useFilePicker } from '#renderer/shell/workingFiles/useFilePicker.tsx'
import type { Telling, WorkingFileSeams } from '#renderer/shell/workingFiles/workingFileSeams.ts'

export interface HomeFilesGiven extends Telling {
  readonly workingFiles: WorkingFileSeams
  readonly writes: TreeWrites
  readonly tree: ScopeSummary
  /** The scope whose home stands. */
  readonly home: string
  readonly holdsWork: boolean
  writable(path: string): boolean
}

/** Answers the file commands while no scope is open: a file lands over the home that stands. */
export function useHomeFileDoors(given: HomeFilesGiven): {
  readonly files: HomeFilesDoor
  readonly picker: FilePicker
} {
  const latest = useLatest(given)
  const picker = useFilePicker({
    accept: given.workingFiles.interchange.accepts,
    onPick: (file) => void openFile(file, latest.current),
    testId: 'home-document-input',
  })
  return {
    picker,
    files: {
      exportWorkingFile: () => void exportOrganisation(latest.current),
      open: picker.open,
      openDocument: (name, bytes) => void openOverHome(name, bytes, latest.current),
    },
  }
}

function exportOrganisation(given: HomeFilesGiven): Promise<void> {
  const { workingFiles, writes } = given
  return saveWorkingFile({ ...given, ...workingFiles, carry: (choice) => writes.carryOut([], choice) })
}

async function openFile(file: File, given: HomeFilesGiven): Promise<void> {
  try {
    await openOverHome(file.name, await given.workingFiles.documents.readBytes(file), given)
  } catch (cause) {
    tellFailure(cause, 'shell.processFailed', given)
  }
}

function openOverHome(name: string, bytes: Uint8Array, given: HomeFilesGiven): Promise<void> {
  const { workingFiles, writes, tree, home, holdsWork, writable, notify, s } = given
  const scopes = flattenScopes(tree)
  const untouched = home === ROOT_SCOPE && !holdsWork
  return unsealAndLand(workingFiles, {
    name,
    bytes,
    into: { path: home, name: scopes.find(({ path }) => path === home)?.name ?? '' },
    untouched,
    below: scopes.filter(({ path }) => isScopeBelow(path, home)).length,
    keepsHistory: workingFiles.keepsHistory,
    saveCopyFirst: () => exportOrganisation(given),
    async here(opened) {
      if (!writable(home)) {
        notify(s('shell.scopeReadOnly'), 'warning')
        return false
      }
      try {
        await writes.adoptScopes(opened, untouched ? {} : { before: s('history.beforeReplace') })
      } finally {
        // A landing that failed may have written part of it.
        writes.treeChanged()
      }
      return true
    },
    read: writes.readScope,
    notify,
    s,
  })
}

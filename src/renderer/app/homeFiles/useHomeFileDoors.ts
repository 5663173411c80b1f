import { ROOT_SCOPE, isScopeBelow } from '#renderer/model/kinds/scopePaths.ts'
import { organisationHoldsWork, summaryOf } from '#renderer/model/repositories/readScopes.ts'
import type { ScopeRepository } from '#renderer/model/repositories/repositories.ts'
import { flattenScopes } from '#renderer/model/treeIndex/scopeTree.ts'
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
  readonly scopes: ScopeRepository
  /** The scope whose home stands. */
  readonly home: string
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
    onPick(file) {
      const { documents } = latest.current.workingFiles
      void openOverHome(file.name, () => documents.readBytes(file), latest.current)
    },
    testId: 'home-document-input',
  })
  return {
    picker,
    files: {
      exportWorkingFile: () => void exportOrganisation(latest.current),
      open: picker.open,
      openDocument: (name, bytes) => void openOverHome(name, async () => bytes, latest.current),
    },
  }
}

function exportOrganisation(given: HomeFilesGiven): Promise<void> {
  const { workingFiles, writes } = given
  return saveWorkingFile({ ...given, ...workingFiles, carry: (choice) => writes.carryOut([], choice) })
}

async function openOverHome(
  name: string,
  read: () => Promise<Uint8Array>,
  given: HomeFilesGiven,
): Promise<void> {
  try {
    await landOverHome(name, await read(), given)
  } catch (cause) {
    tellFailure(cause, 'shell.processFailed', given)
  }
}

async function landOverHome(name: string, bytes: Uint8Array, given: HomeFilesGiven): Promise<void> {
  const { workingFiles, writes, scopes, home, writable, notify, s } = given
  // The desktop hands a file over as the page begins, when the screens have not listed the organisation yet.
  const listed = flattenScopes(summaryOf(await scopes.tree()))
  return unsealAndLand(workingFiles, {
    name,
    bytes,
    into: { path: home, name: listed.find(({ path }) => path === home)?.name ?? '' },
    isUntouched: async () => home === ROOT_SCOPE && !(await organisationHoldsWork(scopes)),
    below: listed.map(({ path }) => path).filter((path) => isScopeBelow(path, home)),
    keepsHistory: workingFiles.keepsHistory,
    saveCopyFirst: () => exportOrganisation(given),
    async here(opened, untouched) {
      if (!writable(home)) {
        notify(s('shell.scopeReadOnly'), 'warning')
        return undefined
      }
      try {
        const options = untouched ? { untouched } : { before: s('history.beforeReplace') }
        return await writes.adoptScopes(opened, options)
      } finally {
        // A landing that failed may have written part of it.
        writes.treeChanged()
      }
    },
    read: writes.readScopes,
    notify,
    s,
  })
}

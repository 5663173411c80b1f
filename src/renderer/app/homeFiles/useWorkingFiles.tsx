import { type ReactNode, useMemo } from 'react'

import { useOpenIntoPrompt } from '#renderer/kit/prompts/useOpenIntoPrompt.tsx'
import { usePasswordPrompt } from '#renderer/kit/prompts/usePasswordPrompt.tsx'
import { useUnderWay } from '#renderer/kit/prompts/useUnderWay.tsx'
import { isInPart } from '#renderer/model/repositories/landedInPart.ts'
import { readWhole } from '#renderer/model/repositories/readWhole.ts'
import type { ScopeSummary } from '#renderer/model/scopes/scopeSummary.ts'
import type { AppProps } from '#renderer/shell/parts/appProps.ts'
import type { HomeFilesDoor } from '#renderer/shell/parts/commands.ts'
import type { CopiesSaved, TreeWrites } from '#renderer/shell/parts/shellParts.ts'
import { useLatest } from '#renderer/shell/places/useLatest.ts'
import type { WorkingFileSeams } from '#renderer/shell/workingFiles/workingFileSeams.ts'
import { reasonIn } from '#shared/words/reasonOf.ts'
import { ShellError } from '#shared/words/shellError.ts'

import { INTERCHANGE } from '../start/loadInterchange.ts'
import { copyAbout } from './copyAbout.ts'
import { type HomeFilesGiven, useHomeFileDoors } from './useHomeFileDoors.ts'

interface WorkingFilesGiven extends Omit<HomeFilesGiven, 'scopes' | 'workingFiles' | 'writes'> {
  readonly tree: ScopeSummary
  readonly props: Pick<
    AppProps,
    'copyRefused' | 'destination' | 'documents' | 'historyKept' | 'people' | 'repositories'
  >
  /** The scope that is open, as it stands now. */
  openNow(): { readonly path: string; readonly views: number } | undefined
  readonly copies: CopiesSaved
  treeChanged(): void
  readPeople(): Promise<void>
}

interface WorkingFiles {
  readonly workingFiles: WorkingFileSeams
  readonly writes: TreeWrites
  /** Answers the file commands while no scope is open. */
  readonly homeFiles: HomeFilesDoor
  /** The dialogs, to be drawn once. */
  readonly questions: ReactNode
}

/** What saving and opening working files takes, made once for all screens. */
export function useWorkingFiles(given: WorkingFilesGiven): WorkingFiles {
  const { destination, documents, repositories } = given.props
  const latest = useLatest(given)
  const copying = useMemo(
    () => () => copyAbout(latest.current.tree, latest.current.s, latest.current.openNow()),
    [latest],
  )
  const password = usePasswordPrompt({ copying, downloads: documents.downloads === true })
  const openInto = useOpenIntoPrompt()
  const { underWay, dialog: goingOn } = useUnderWay()

  const writes = useMemo(
    (): TreeWrites => ({
      carryOut(held = [], choice = {}) {
        const { people } = latest.current.props
        return INTERCHANGE.carryOut(repositories, {
          held,
          ...choice,
          ...(people?.recorder && { recorder: (account) => people.recorder?.(account) }),
        })
      },
      async adoptScopes(opened, { before, ...options } = {}) {
        try {
          // Where none is kept the person was told that there is no way back: a history does not begin unasked.
          const keeps = before !== undefined && (await isHistoryKept(latest.current))
          return await INTERCHANGE.bringIn(repositories, opened, { ...options, ...(keeps && { before }) })
        } catch (cause) {
          if (isInPart(cause)) throw cause
          const reason = reasonIn(cause, latest.current.s)
          throw new ShellError('shell.workingFileNotLanded', { reason })
        } finally {
          // A file brings people too, also one that landed in part.
          void latest.current.readPeople()
        }
      },
      readScopes: (paths) => readWhole(repositories, paths),
      treeChanged: () => latest.current.treeChanged(),
    }),
    [repositories, latest],
  )
  const workingFiles: WorkingFileSeams = {
    documents,
    interchange: INTERCHANGE,
    askPassword: password.askPassword,
    landing: openInto.prompts,
    underWay,
    chooseDestination: destination,
    copyRefused: () => given.props.copyRefused?.(),
    onCopySaved: given.copies.note,
    keepsHistory: () => isHistoryKept(given),
  }
  const home = useHomeFileDoors({ ...given, scopes: repositories.scopes, workingFiles, writes })

  return {
    workingFiles,
    writes,
    homeFiles: home.files,
    questions: (
      <>
        {password.dialog}
        {openInto.dialogs}
        {goingOn}
        {home.picker.input}
      </>
    ),
  }
}

const isHistoryKept = async ({ props }: Pick<WorkingFilesGiven, 'props'>): Promise<boolean> =>
  (await props.historyKept?.()) ?? true

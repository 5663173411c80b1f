import type { DiagnosticsReport } from '#renderer/host/diagnosticLines.ts'
import type { Repositories, SettingsRepository } from '#renderer/model/repositories/repositories.ts'
import { listeners } from '#shared/listeners.ts'

import type { FolderSync, SyncOutcome } from '../opening/folderOpening.ts'
import type { Diagnostics } from '../scopes/scopeReading.ts'
import { type SyncSettings, syncSettingsOf } from './syncSettings.ts'

/** What is kept in this browser may be copied into a folder that was just chosen. */
export interface FolderAdoption {
  readonly from: Repositories
  readonly into: Repositories
  /** The same folder, read anew: nothing that was written into it is remembered here. */
  readonly check: Repositories
  readonly root: string
  readonly name: string
}

/** What an open folder tells the parts of the screen that are about folders. */
export interface FolderOwn {
  /** What came of the pull with which the folder was opened. */
  readonly pulled?: SyncOutcome
  readonly sync?: FolderSync
  readonly adoption?: FolderAdoption
  readSettings(): Promise<SyncSettings>
  writeSettings(patch: Partial<SyncSettings>): Promise<SyncSettings>
  /** Whether the folder and its remote each hold what the other lacks. */
  isParted(): boolean
  /** Tells when that has changed. Answers the way to stop listening, as all of these do. */
  onParted(listener: () => void): () => void
  /** Sends what was recorded, where the person wants that after every snapshot. */
  pushIfWanted(): Promise<void>
  onPushed(listener: (outcome: SyncOutcome) => void): () => void
  /** Files that said more than could be read, and were copied before an edit wrote over them. */
  keptBeside(files: readonly string[]): void
  onKeptBeside(listener: (files: readonly string[]) => void): () => void
  report(where: string, cause: unknown): void
  note(level: DiagnosticsReport['level'], where: string, message: string): void
}

export function folderOwn({
  settings,
  diagnostics,
  sync,
  ...given
}: Pick<FolderOwn, 'adoption' | 'pulled' | 'sync'> & {
  readonly settings: SettingsRepository
  readonly diagnostics: Diagnostics
}): FolderOwn {
  const pushed = listeners<SyncOutcome>()
  const parted = listeners()
  const kept = listeners<readonly string[]>()
  /** What was kept before anybody listened. */
  const untold: string[] = []
  let isParted = isParting(given.pulled)
  const part = (isSo: boolean) => {
    if (isParted === isSo) return
    isParted = isSo
    parted.tell()
  }
  const readSettings = async () => syncSettingsOf(await settings.read({ of: 'person' }))
  return {
    ...given,
    ...(sync && {
      sync: {
        ...sync,
        async resolve(side) {
          const outcome = await sync.resolve(side)
          if (outcome === 'done') part(false)
          return outcome
        },
      },
    }),
    isParted: () => isParted,
    onParted: parted.add,
    readSettings,
    writeSettings: async (patch) => syncSettingsOf(await settings.write({ of: 'person' }, { git: patch })),
    async pushIfWanted() {
      if (!sync || !(await readSettings()).pushAfterSnapshot) return
      const outcome = await sync.push()
      if (isParting(outcome)) part(true)
      pushed.tell(outcome)
    },
    onPushed: pushed.add,
    keptBeside(files) {
      if (!kept.any()) untold.push(...files)
      kept.tell(files)
    },
    onKeptBeside(listener) {
      if (untold.length > 0) listener(untold.splice(0))
      return kept.add(listener)
    },
    report: (where, cause) => diagnostics.report({ level: 'warn', where, message: 'rejected', cause }),
    note: (level, where, message) => diagnostics.report({ level, where, message }),
  }
}

/** A pull that could not go forward, or a push that the remote refused for the same reason. */
export function isParting(outcome: SyncOutcome | undefined): boolean {
  return outcome === 'diverged' || outcome === 'rejected'
}

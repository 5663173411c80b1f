import type { DiagnosticsReport } from '#renderer/host/diagnosticLines.ts'
import type { Repositories, SettingsRepository } from '#renderer/model/repositories/repositories.ts'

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
  /** Sends what was recorded, where the person wants that after every snapshot. */
  pushIfWanted(): Promise<void>
  /** Answers the way to stop listening. */
  onPushed(listener: (outcome: SyncOutcome) => void): () => void
  report(where: string, cause: unknown): void
  note(level: DiagnosticsReport['level'], where: string, message: string): void
}

export function folderOwn({
  settings,
  diagnostics,
  ...given
}: Pick<FolderOwn, 'adoption' | 'pulled' | 'sync'> & {
  readonly settings: SettingsRepository
  readonly diagnostics: Diagnostics
}): FolderOwn {
  const listeners = new Set<(outcome: SyncOutcome) => void>()
  const readSettings = async () => syncSettingsOf(await settings.read({ of: 'person' }))
  return {
    ...given,
    readSettings,
    writeSettings: async (patch) => syncSettingsOf(await settings.write({ of: 'person' }, { git: patch })),
    async pushIfWanted() {
      if (!given.sync || !(await readSettings()).pushAfterSnapshot) return
      const outcome = await given.sync.push()
      for (const listener of listeners) listener(outcome)
    },
    onPushed(listener) {
      listeners.add(listener)
      return () => void listeners.delete(listener)
    },
    report: (where, cause) => diagnostics.report({ level: 'warn', where, message: 'rejected', cause }),
    note: (level, where, message) => diagnostics.report({ level, where, message }),
  }
}

import { browserStorage } from '#renderer/host/browserStorage.ts'
import { changeScopes } from '#renderer/model/repositories/changeScopes.ts'
import type { Repositories, ScopeRepository } from '#renderer/model/repositories/repositories.ts'
import { afterMove, readdressScope } from '#renderer/model/scopes/carryAddresses.ts'
import type { Translate } from '#shared/words/interpolate.ts'
import { ShellError } from '#shared/words/shellError.ts'
import { translator } from '#shared/words/translate.ts'

import { heldSteps } from '../../heldSteps/heldSteps.ts'
import type { FolderGit } from '../git/folderGit.ts'
import { memoryGit } from '../git/memoryGit.ts'
import { freshly } from '../handles/directoryHandle.ts'
import { entriesOf } from '../handles/folderFiles.ts'
import { FileSystemFolderSettings } from '../people/folderSettingsFiles.ts'
import { finishLanding } from '../scopes/begunLanding.ts'
import { finishMove } from '../scopes/folderMove.ts'
import { FolderScopes } from '../scopes/folderScopes.ts'
import { FileSystemScopeStore } from '../scopes/folderScopeStore.ts'
import { turnsFor } from '../scopes/folderTurns.ts'
import type { Diagnostics } from '../scopes/scopeReading.ts'
import { folderOwn } from '../sync/folderOwn.ts'
import { pushingAfterRecord } from '../sync/pushingAfterRecord.ts'
import { syncSettingsOf } from '../sync/syncSettings.ts'
import { tellingKeptBeside } from '../sync/tellingKeptBeside.ts'
import type { BegunMove, FolderOpening, SyncOutcome } from './folderOpening.ts'
import { folderRepositories } from './folderRepositories.ts'
import { outsideChanges } from './outsideChanges.ts'
import { upgradeFolder } from './upgradeFolder.ts'

/** A tab may be closed at any moment, and no window waits for its last write. */
const TAB_FOLDER_WRITE_AFTER_MS = 500

interface FolderBase {
  readonly diagnostics: Diagnostics
  readonly s?: Translate | undefined
  /** What was open before, whose work may be copied into the folder. */
  readonly beneath?: Repositories | undefined
}

/**
 * Opens a folder as the place that keeps the work. One that the person has just chosen and that does not read is
 * refused, so that what was open stays; whatever else fails before its repositories stand is only reported.
 */
export async function openFolder(opening: FolderOpening, base: FolderBase) {
  const { diagnostics, s = translator('en'), beneath } = base
  const { handle, name, root, channel, sync } = opening
  if (opening.chosen) await mustRead(opening)
  // Only of a watched folder what was read is remembered, and an opening reads most of it more than once.
  await channel?.files.watch(root).catch(() => {})
  const moved = await finishBegun(opening, diagnostics)
  await keepLocalFilesOut(opening, diagnostics)
  const pulled = await pulledOnOpen(opening, diagnostics, s)
  const setAside = await upgradeFormat(opening, diagnostics, s)

  const git = opening.git ?? memoryGit(handle, s('memory.historyAuthor'))
  const tree = new FolderScopes(handle, diagnostics, opening.places, opening.stamps, opening.landing)
  const repositories = folderRepositories(tree, git, opening)
  if (moved) {
    await nameMoved(repositories.scopes, moved).catch((cause: unknown) => {
      const message = 'references stayed behind a move that had stopped'
      diagnostics.report({ level: 'warn', where: 'folder', message, cause })
    })
  }
  const readAnew = () => folderRepositories(new FolderScopes(handle, diagnostics), git)
  const own = folderOwn({
    settings: repositories.settings,
    diagnostics,
    // What is written while theirs are taken would be lost.
    ...(sync && { sync: { ...sync, resolve: (side) => tree.serial(() => sync.resolve(side)) } }),
    ...(pulled !== undefined && { pulled }),
    ...(opening.chosen &&
      beneath && { adoption: { from: beneath, into: repositories, check: readAnew(), root, name } }),
  })
  if (setAside.length > 0) own.keptBeside(setAside)
  // A tab knows a folder's name only, which others may share.
  const key = channel ? root : await opening.folderKey?.()
  const storage = browserStorage()
  return {
    repositories: {
      ...repositories,
      scopes: tellingKeptBeside(repositories.scopes, own.keptBeside),
      history: pushingAfterRecord(repositories.history, own),
    },
    source: { provider: 'folder', name, key: key ?? root },
    own,
    historyNoteKey: opening.git ? (opening.historyNoteKey ?? 'folder.historyNote') : 'memory.historyNote',
    historyKept: () => isKept(git),
    ...(channel && { changes: outsideChanges(channel, root, diagnostics) }),
    ...(!channel && { writeAfterMs: TAB_FOLDER_WRITE_AFTER_MS }),
    ...(storage && key !== undefined && { heldSteps: heldSteps(`folder:${key}`, storage) }),
  }
}

async function mustRead({ handle, places }: FolderOpening): Promise<void> {
  const entries = await entriesOf(freshly(handle)).catch((cause: unknown) => {
    throw new ShellError('shell.folderUnavailable', undefined, { cause })
  })
  // Whoever chooses an empty folder begins in it, whatever it held before.
  if (entries.length === 0) await places?.write({})
}

/** Answers a move whose scope is there, while others may still name it where it was. */
async function finishBegun(
  { handle, landing }: FolderOpening,
  diagnostics: Diagnostics,
): Promise<BegunMove | undefined> {
  if (!landing) return undefined
  try {
    // Another page may be in the middle of a landing that has not stopped.
    return await turnsFor(handle.name)(async () => {
      const { move } = (await landing.read()) ?? {}
      const hasMoved = move && (await finishMove(handle, move))
      await finishLanding(handle, landing)
      return hasMoved ? move : undefined
    })
  } catch (cause) {
    const message = 'a landing that had stopped could not be finished'
    diagnostics.report({ level: 'warn', where: 'folder', message, cause })
    return undefined
  }
}

async function nameMoved(scopes: ScopeRepository, { from, to, naming }: BegunMove): Promise<void> {
  await changeScopes(scopes, naming.map(afterMove(from, to)), (read) => {
    const whole = [...read].filter(([, { unreadable }]) => !unreadable)
    return new Map(whole.map(([address, scope]) => [address, readdressScope(scope, from, to)]))
  })
}

async function isKept(git: FolderGit): Promise<boolean> {
  try {
    return (await git.keeping()) && (await git.readiness()) === 'ready'
  } catch {
    return false
  }
}

async function keepLocalFilesOut({ sync }: FolderOpening, diagnostics: Diagnostics): Promise<void> {
  try {
    if (await sync?.keeping()) await sync?.keepOut()
  } catch (cause) {
    const message = "the history's exclude list could not be written"
    diagnostics.report({ level: 'warn', where: 'sync', message, cause })
  }
}

/** Where the person wants it; what the folder holds is recorded first. */
async function pulledOnOpen(
  { sync, person }: FolderOpening,
  diagnostics: Diagnostics,
  s: Translate,
): Promise<SyncOutcome | undefined> {
  if (!sync || !person) return undefined
  try {
    const { pullOnOpen } = syncSettingsOf(await person.read())
    if (!pullOnOpen || !(await sync.keeping())) return undefined
    await sync.record(s('history.beforeSync'))
    return await sync.pull()
  } catch (cause) {
    diagnostics.report({ level: 'warn', where: 'sync', message: 'pull on open failed', cause })
    return undefined
  }
}

/** Answers which files were kept beside those written anew. */
async function upgradeFormat(
  { handle, name, sync }: FolderOpening,
  diagnostics: Diagnostics,
  s: Translate,
): Promise<readonly string[]> {
  const where = 'formatUpgrade'
  try {
    const { upgraded, created, failed, recorded, setAside } = await upgradeFolder(
      new FileSystemScopeStore(handle, diagnostics),
      {
        record: async () =>
          sync !== undefined &&
          (await sync.available()) &&
          (await sync.keeping()) &&
          sync.record(s('history.beforeUpgrade')),
        rootName: async () =>
          (await new FileSystemFolderSettings(handle).readFolder()).legacyOrganisationName ?? name,
      },
    )
    for (const [path, cause] of failed) {
      diagnostics.report({ level: 'warn', where, message: `the scope “${path}” was not upgraded`, cause })
    }
    if (upgraded + created + failed.size === 0) return setAside
    const message = `upgraded ${upgraded} scopes, created ${created}, failed ${failed.size}, snapshot ${recorded}`
    diagnostics.report({ level: failed.size > 0 ? 'warn' : 'info', where, message })
    return setAside
  } catch (cause) {
    diagnostics.report({ level: 'error', where, message: 'upgrading the file format failed', cause })
    return []
  }
}

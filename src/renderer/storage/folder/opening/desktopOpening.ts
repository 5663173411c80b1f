import { desktopHistory, desktopSettings } from '#renderer/host/bridge.ts'
import { recordOf } from '#shared/files/jsonRecord.ts'

import { storeHere } from '../../transactions/storeHere.ts'
import { DesktopFolderGit } from '../git/desktopFolderGit.ts'
import { IpcDirectoryHandle } from '../handles/hostDirectoryHandle.ts'
import type { HostFiles } from '../handles/hostFiles.ts'
import { rememberingWrites } from '../handles/ownWrites.ts'
import { readingOnce } from '../handles/readCache.ts'
import { FileSystemFolderSettings } from '../people/folderSettingsFiles.ts'
import { desktopSync } from '../sync/folderSync.ts'
import type { FolderOpening, FolderSync, LandingStore, PersonStore } from './folderOpening.ts'
import { landingStore } from './landingStore.ts'

type HostSettings = NonNullable<ReturnType<typeof desktopSettings>>

/** A folder that the host has granted, with the person's own git. */
export function desktopOpening(
  files: HostFiles,
  { root, name }: Pick<FolderOpening, 'name' | 'root'>,
  { history = desktopHistory(), settings = desktopSettings() } = {},
): FolderOpening {
  const cache = readingOnce(files)
  const channel = rememberingWrites(cache.files)
  const handle = new IpcDirectoryHandle(channel.files, root, name)
  const store = storeHere()
  return {
    handle,
    name,
    root,
    channel,
    historyNoteKey: 'folder.historyNote',
    ...(store && {
      landing: whileHostAnswers(
        files,
        landingStore(store, async () => root),
      ),
    }),
    ...(history && {
      git: new DesktopFolderGit(history, root),
      sync: forgetting(desktopSync(history, root), () => cache.forget(root)),
    }),
    ...(settings && {
      steps: {
        read: () => settings.readFolderSteps(root),
        write: (steps) => settings.writeFolderSteps(root, steps),
      },
      places: {
        read: () => settings.readFolderPlaces(root),
        write: (places) => settings.writeFolderPlaces(root, places),
      },
      stamps: {
        read: () => settings.readFolderStamps(root),
        write: (stamps) => settings.writeFolderStamps(root, stamps),
      },
      person: desktopPerson(settings, root, new FileSystemFolderSettings(handle)),
    }),
  }
}

/**
 * A page lives on for a moment where its host was stopped, and hears that as a failure of its writes. What there is to
 * finish stays noted then, for the next opening.
 */
function whileHostAnswers(files: HostFiles, landing: LandingStore): LandingStore {
  return {
    read: () => landing.read(),
    async write(begun) {
      // Any answer will do.
      await files.recentDirectories()
      await landing.write(begun)
    },
  }
}

/** Git changes files behind this page's back. */
function forgetting(sync: FolderSync, forget: () => void): FolderSync {
  return {
    ...sync,
    pull: () => sync.pull().finally(forget),
    resolve: (side) => sync.resolve(side).finally(forget),
  }
}

const NO_SYNC = { pullOnOpen: false, pushAfterSnapshot: false }

/**
 * Kept by this machine. Until then the folder says who works here, as earlier versions left it. It has no say in where
 * the work goes: whoever made the folder also named its remote.
 */
export function desktopPerson(
  settings: Pick<HostSettings, 'readFolderLocal' | 'writeFolderLocal'>,
  root: string,
  folder: Pick<FileSystemFolderSettings, 'readLocal'>,
): PersonStore {
  return {
    async read() {
      const kept = await settings.readFolderLocal(root)
      const { git, people } = kept ?? { ...(await folder.readLocal()), git: NO_SYNC }
      return { git: { ...git }, ...(people && { people: { ...people } }) }
    },
    async write(next) {
      const { me } = recordOf(next.people)
      await settings.writeFolderLocal(root, {
        ...(next.git !== undefined && { git: recordOf(next.git) }),
        people: { me: typeof me === 'string' ? me : '' },
      })
    },
  }
}

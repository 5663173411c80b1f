import type { LocalSettings, LocalSettingsPatch } from '#shared/files/localSettings.ts'

import type { Kinds } from './kinds.ts'

export type UpdateChannel = 'stable' | 'beta'

export interface UpdateSettings {
  readonly checkAutomatically: boolean
  readonly channel: UpdateChannel
  readonly skippedVersion?: string
}

export type UpdateSettingsPatch = Partial<Pick<UpdateSettings, 'checkAutomatically' | 'channel'>>

/** By step id; `expected` stands while the step's write has not been seen to land. */
export type FolderSteps = Readonly<
  Record<string, readonly [scope: string, at: number, expected?: string | undefined]>
>

/** By a scope's identity: the path where it was last found. */
export type FolderPlaces = Readonly<Record<string, string>>

export interface PictureStamp {
  readonly size: number
  readonly lastModified: number
  readonly inode?: number
  readonly contentAddress: string
  readonly width: number
  readonly height: number
}

/** By the scope's path, a NUL character and the picture's file name. */
export type FolderStamps = Readonly<Record<string, PictureStamp>>

export interface SettingsRequests {
  readFolderLocal(root: string): Promise<LocalSettings | undefined>
  readFolderPlaces(root: string): Promise<FolderPlaces | undefined>
  readFolderStamps(root: string): Promise<FolderStamps | undefined>
  readFolderSteps(root: string): Promise<FolderSteps | undefined>
  /** Nothing in a build that has nowhere to look for new versions. */
  readUpdates(): Promise<UpdateSettings | undefined>
  writeFolderLocal(root: string, patch: LocalSettingsPatch): Promise<LocalSettings>
  writeFolderPlaces(root: string, places: FolderPlaces): Promise<void>
  writeFolderStamps(root: string, stamps: FolderStamps): Promise<void>
  writeFolderSteps(root: string, steps: FolderSteps): Promise<void>
  writeUpdates(patch: UpdateSettingsPatch): Promise<UpdateSettings>
}

export const SETTINGS_KINDS: Kinds<SettingsRequests> = {
  readFolderLocal: 'request',
  readFolderPlaces: 'request',
  readFolderStamps: 'request',
  readFolderSteps: 'request',
  readUpdates: 'request',
  writeFolderLocal: 'request',
  writeFolderPlaces: 'request',
  writeFolderStamps: 'request',
  writeFolderSteps: 'request',
  writeUpdates: 'request',
}

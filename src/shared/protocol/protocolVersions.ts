import { SCOPE_FORMAT_VERSION } from '../files/scopeFormatVersion.ts'

/** The form of the frames, said in every greeting. */
export const PROTOCOL_VERSION = 1

/** Counts up with all that a server and its clients agree on. */
export const GENERATION = 16

export interface SpokenVersions {
  readonly generation: number
  readonly folderFormat: number
}

/** What this build speaks where nothing older was agreed on. */
export const COMPATIBILITY: SpokenVersions = { generation: GENERATION, folderFormat: SCOPE_FORMAT_VERSION }

export const HEARTBEAT_MS = 20_000
/** A connection on which nothing was heard for so long is lost. */
export const SILENCE_MS = 60_000
export const STATS_EVERY_MS = 60_000

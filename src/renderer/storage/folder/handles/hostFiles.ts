import type { desktopFiles } from '#renderer/host/bridge.ts'

import type { HandleStamp } from './directoryHandle.ts'

type Host = NonNullable<ReturnType<typeof desktopFiles>>

/** The host's files as this page asks for them, perhaps through layers that remember. */
export interface HostFiles extends Host {
  /** Whoever has just listed the folder says what it found, and so spares a fresh read its look at the file. */
  read(root: string, path: string, listed?: HandleStamp): Promise<HostRead | undefined>
  /** Reads that see the folder as it is now; there where a layer below remembers. */
  readonly fresh?: HostReads
}

type HostReads = Pick<HostFiles, 'list' | 'read' | 'stamp'>
export type HostRead = NonNullable<Awaited<ReturnType<Host['read']>>>
export type FileChange = Parameters<Parameters<Host['onChanged']>[0]>[0]

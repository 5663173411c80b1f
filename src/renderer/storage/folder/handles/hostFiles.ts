import type { desktopFiles } from '#renderer/host/bridge.ts'

/** The host's files as this page asks for them, perhaps through layers that remember. */
export interface HostFiles extends NonNullable<ReturnType<typeof desktopFiles>> {
  /** Reads that see the folder as it is now; there where a layer below remembers. */
  readonly fresh?: HostReads
}

type HostReads = Pick<HostFiles, 'list' | 'read' | 'stamp'>
export type HostRead = NonNullable<Awaited<ReturnType<HostFiles['read']>>>
export type FileChange = Parameters<Parameters<HostFiles['onChanged']>[0]>[0]

import type { Kinds } from './kinds.ts'

/** A folder the person granted: its real path, and the name to show for it. */
export interface GrantedFolder {
  readonly root: string
  readonly name: string
}

export interface ListingEntry {
  readonly name: string
  readonly kind: 'file' | 'directory'
  /** Of a file, so that nobody has to ask for the date of each. */
  readonly stamp?: FileStamp
}

/** A file whose bytes the host has read or written. */
export interface FileFingerprint {
  readonly mtimeMs: number
  readonly size: number
  /** 64 lower-case hexadecimal digits. */
  readonly sha256: string
}

export interface FileRead extends FileFingerprint {
  readonly bytes: Uint8Array
}

/** What is known of a file without reading it. */
export interface FileStamp {
  readonly size: number
  readonly lastModified: number
  readonly inode: number
}

export interface FileWrite {
  readonly path: string
  readonly bytes: Uint8Array
}

/** A file as the page has read it; without a hash it has found none. */
export interface FileFound {
  readonly path: string
  readonly sha256?: string
}

/** Without a stamp the path holds no regular file any more; an empty path ends the watch of the root. */
export interface FileChange {
  readonly root: string
  readonly path: string
  readonly stamp?: FileFingerprint
}

/** Paths are relative to the root; a refused request fails with a message that ends with a text key. */
export interface FilesRequests {
  chooseDirectory(): Promise<GrantedFolder | undefined>
  /** Answers false when something stands at the path already. */
  create(root: string, path: string, bytes: Uint8Array): Promise<boolean>
  fingerprint(root: string, path: string): Promise<FileFingerprint | undefined>
  list(root: string, path: string): Promise<readonly ListingEntry[] | undefined>
  makeDirectory(root: string, path: string): Promise<void>
  move(root: string, from: string, to: string): Promise<void>
  /** The requesting page as a PDF. */
  printToPdf(widthMm: number, heightMm: number): Promise<Uint8Array>
  read(root: string, path: string): Promise<FileRead | undefined>
  recentDirectories(): Promise<readonly GrantedFolder[]>
  remove(root: string, path: string, options: { readonly recursive: boolean }): Promise<void>
  revealInFolder(root: string, path: string): Promise<void>
  /** Answers the name that the person gave the file, or false when they cancelled. */
  saveDocument(name: string, bytes: Uint8Array, mediaType: string): Promise<string | false>
  stamp(root: string, path: string): Promise<FileStamp | undefined>
  unwatch(root: string): Promise<void>
  watch(root: string): Promise<void>
  write(root: string, path: string, bytes: Uint8Array): Promise<FileFingerprint>
  /** All the writes land or none, and the removals after them; none where a file is no more as it was found. */
  writeTogether(
    root: string,
    writes: readonly FileWrite[],
    removals: readonly string[],
    found?: readonly FileFound[],
  ): Promise<readonly FileFingerprint[]>
}

export interface FilesMessages {
  /** The changes of one settling. */
  changed: [changes: readonly FileChange[]]
}

export const FILES_KINDS: Kinds<FilesRequests> = {
  chooseDirectory: 'request',
  create: 'request',
  fingerprint: 'request',
  list: 'request',
  makeDirectory: 'request',
  move: 'request',
  printToPdf: 'request',
  read: 'request',
  recentDirectories: 'request',
  remove: 'request',
  revealInFolder: 'request',
  saveDocument: 'request',
  stamp: 'request',
  unwatch: 'request',
  watch: 'request',
  write: 'request',
  writeTogether: 'request',
}

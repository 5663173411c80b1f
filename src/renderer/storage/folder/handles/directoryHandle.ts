/**
 * A folder, however it is reached: through the host, or as the browser grants it. The names and answers are the
 * browser's own, so that its handles serve as they are. What stands behind a "?" only one of the two offers.
 */
export interface DirectoryHandleLike {
  readonly kind: 'directory'
  readonly name: string
  /** Fails as absent where there is no such folder, unless it is to be made. */
  getDirectoryHandle(name: string, options?: { readonly create?: boolean }): Promise<DirectoryHandleLike>
  /** Fails as absent where there is no such file, unless it is to be made: then its first writer makes it. */
  getFileHandle(name: string, options?: { readonly create?: boolean }): Promise<FileHandleLike>
  removeEntry(name: string, options?: { readonly recursive?: boolean }): Promise<void>
  values(): AsyncIterable<DirectoryHandleLike | FileHandleLike>

  /** The browser's: whether both stand for one folder. */
  isSameEntry?(other: { readonly kind: string; readonly name: string }): Promise<boolean>

  /**
   * The host's: all of the writes land or none, and the removals after them; none where a file is no more as it was
   * found. Paths begin at this folder.
   */
  writeTogether?(
    writes: readonly HandleWrite[],
    removals: readonly string[],
    found?: readonly HandleFound[],
  ): Promise<void>
  /** The host's: answers false when something stands at the path already. */
  createFile?(path: string, data: FileData): Promise<boolean>
  /** The host's: renames a file or a whole folder. */
  moveEntry?(from: string, to: string): Promise<void>
  /** The host's: the same folder, seen as it is now and not as it was a moment ago. */
  fresh?(): DirectoryHandleLike
}

export interface FileHandleLike {
  readonly kind: 'file'
  readonly name: string
  getFile(): Promise<FileLike>
  createWritable(): Promise<FileWriter>
  /** The host's: answers without reading the file; nothing where there is no regular file. */
  stamp?(): Promise<HandleStamp | undefined>
  /** The browser's, and not every browser's: gives the file another name in its folder. */
  move?(name: string): Promise<void>
}

export interface FileLike {
  /** Milliseconds since 1970. */
  readonly lastModified: number
  readonly size: number
  /** The host's. */
  readonly sha256?: string
  text(): Promise<string>
  arrayBuffer(): Promise<ArrayBuffer>
}

/** The file holds what was written only once the writer has closed. */
export interface FileWriter {
  write(data: FileData): Promise<void>
  close(): Promise<void>
  /** The browser's: leaves the file as it was. The host's writer needs no more than to be dropped. */
  abort?(): Promise<void>
}

export interface HandleStamp {
  readonly size: number
  readonly lastModified: number
  readonly inode?: number
}

/** A text is written as UTF-8. */
export type FileData = string | Uint8Array<ArrayBuffer>

export interface HandleWrite {
  readonly path: string
  readonly data: FileData
}

/** A file as it was read; without a hash there was none. */
export interface HandleFound {
  readonly path: string
  readonly sha256?: string
}

const ABSENT = /^(NotFoundError|TypeMismatchError)(:|$)/

/** Whether a failure of a handle says that nothing is there. Any other one hides something that may be. */
export function isAbsent(cause: unknown): boolean {
  if (typeof cause !== 'object' || cause === null) return false
  const { name, message } = cause as { readonly name?: unknown; readonly message?: unknown }
  return [name, message].some((said) => typeof said === 'string' && ABSENT.test(said))
}

/** The folder as it is now, for whoever is about to write or to say that something is gone. */
export const freshly = (folder: DirectoryHandleLike): DirectoryHandleLike => folder.fresh?.() ?? folder

/** One file of a scope folder, by its path inside that folder. */
export type FolderFile = TextFile | BytesFile

interface TextFile {
  readonly path: string
  readonly text: string
  readonly bytes?: undefined
}

interface BytesFile {
  readonly path: string
  readonly bytes: Uint8Array
  readonly text?: undefined
}

export type FilesByPath = ReadonlyMap<string, FolderFile>

/** Records with the files that gave them, so that every other file can be named and left on disk. */
export interface Taken<R> {
  readonly records: readonly R[]
  readonly taken: readonly string[]
}

/** The bytes of a file; a picture may come as text. */
export function bytesOf({ text, bytes }: FolderFile): Uint8Array {
  return bytes ?? new TextEncoder().encode(text)
}

export function textFromBytes(bytes: Uint8Array): string {
  return new TextDecoder().decode(bytes)
}

/*
 * Turns the host's file calls, which take a root and a path below it, into a tree of folder and
 * file handles. Making a handle asks the host nothing: it carries the root, its own path and the
 * host files that it shares with its parent, and a child's path is joined from its parent's.
 * Lookups without `create` ask the host first and throw when nothing is there. Calls that change
 * the disk pass through `fromHost`, while reads, listings and stamps go straight to the host
 * files.
 */
import { fromHost } from './crossedFromMain.ts'
import type {
  DirectoryHandleLike,
  FileData,
  FileHandleLike,
  FileLike,
  FileWriter,
  HandleFound,
  HandleStamp,
  HandleWrite,
} from './directoryHandle.ts'
import type { HostFiles, HostRead } from './hostFiles.ts'

/** A folder on disk, reached through the host, which checks the root and every path again. */
export class IpcDirectoryHandle implements DirectoryHandleLike {
  readonly kind = 'directory'
  readonly root: string
  readonly name: string
  /** From the root; empty for the root itself. */
  readonly path: string
  readonly #files: HostFiles

  constructor(files: HostFiles, root: string, name: string, path = '') {
    this.#files = files
    this.root = root
    this.name = name
    this.path = path
  }

  async getDirectoryHandle(name: string, { create = false } = {}): Promise<IpcDirectoryHandle> {
    const path = this.#at(name)
    if (create) await fromHost(this.#files.makeDirectory(this.root, path))
    else if (!(await this.#files.list(this.root, path))) throw absent('directory', name)
    return this.#folder(name)
  }

  async getFileHandle(name: string, { create = false } = {}): Promise<IpcFileHandle> {
    // With `create` nothing is made yet: the file appears once a writer closes. Without it the
    // whole file is read to learn that it exists, and a layer that remembers can answer the
    // `getFile` that follows from that same read.
    if (!create && !(await this.#files.read(this.root, this.#at(name)))) throw absent('file', name)
    return this.#file(name)
  }

  removeEntry(name: string, { recursive = false } = {}): Promise<void> {
    return fromHost(this.#files.remove(this.root, this.#at(name), { recursive }))
  }

  /** Only the root fails when it has gone: a drive that was unplugged is no empty folder. */
  async *values(): AsyncGenerator<IpcDirectoryHandle | IpcFileHandle, void> {
    const entries = await this.#files.list(this.root, this.path)
    if (!entries && this.path === '') throw absent('directory', this.name)
    for (const { name, kind, stamp } of entries ?? []) {
      yield kind === 'file' ? this.#file(name, stamp) : this.#folder(name)
    }
  }

  async writeTogether(
    writes: readonly HandleWrite[],
    removals: readonly string[],
    found: readonly HandleFound[] = [],
  ): Promise<void> {
    // Callers name paths from this folder, the host wants them from the root: in folder `a`, `b/c`
    // is sent as `a/b/c`. The same holds for the removals and for what was found.
    const landing = writes.map(({ path, data }) => ({ path: this.#at(path), bytes: bytesOf(data) }))
    const leaving = removals.map((path) => this.#at(path))
    const held = found.map(({ path, ...print }) => ({ path: this.#at(path), ...print }))
    await fromHost(this.#files.writeTogether(this.root, landing, leaving, held))
  }

  createFile(path: string, data: FileData): Promise<boolean> {
    return fromHost(this.#files.create(this.root, this.#at(path), bytesOf(data)))
  }

  moveEntry(from: string, to: string): Promise<void> {
    return fromHost(this.#files.move(this.root, this.#at(from), this.#at(to)))
  }

  fresh(): IpcDirectoryHandle {
    // The fresh `list`, `read` and `stamp` replace the ordinary ones, and every handle reached
    // from here inherits them. Where no layer remembers, `fresh` is undefined and the spread adds
    // nothing.
    return new IpcDirectoryHandle({ ...this.#files, ...this.#files.fresh }, this.root, this.name, this.path)
  }

  #folder(name: string) {
    return new IpcDirectoryHandle(this.#files, this.root, name, this.#at(name))
  }

  #file(name: string, listed?: HandleStamp) {
    return new IpcFileHandle(this.#files, this.root, this.#at(name), name, listed)
  }

  #at(path: string) {
    // The root's empty path must not leave a leading slash: `a` stays `a` there.
    return this.path === '' ? path : `${this.path}/${path}`
  }
}

export class IpcFileHandle implements FileHandleLike {
  readonly kind = 'file'
  readonly name: string
  readonly #files: HostFiles
  readonly #root: string
  readonly #path: string
  /** As the listing of its folder had it, which is as new as the handle. */
  readonly #listed: HandleStamp | undefined

  constructor(files: HostFiles, root: string, path: string, name: string, listed?: HandleStamp) {
    this.#files = files
    this.#root = root
    this.#path = path
    this.name = name
    this.#listed = listed
  }

  async getFile(): Promise<FileLike> {
    const read = await this.#files.read(this.#root, this.#path, this.#listed)
    if (!read) throw absent('file', this.name)
    return fileOf(read)
  }

  async stamp(): Promise<HandleStamp | undefined> {
    // A handle from a listing answers with the stamp of that listing, without a look at the disk.
    return this.#listed ?? this.#files.stamp(this.#root, this.#path)
  }

  /** Nothing reaches the disk before the writer closes; then the host replaces the file whole. */
  async createWritable(): Promise<FileWriter> {
    const parts: Uint8Array<ArrayBuffer>[] = []
    return {
      // Bytes are held as they were passed, not copied, so the caller must leave them unchanged
      // until `close`.
      write: async (data) => void parts.push(bytesOf(data)),
      close: async () => {
        await fromHost(this.#files.write(this.#root, this.#path, joined(parts)))
      },
    }
  }
}

const absent = (kind: 'file' | 'directory', name: string) => new Error(`NotFoundError: no ${kind} ${name}`)

/** The bytes may come from what is remembered of the file, so whoever wants them gets a copy. */
const fileOf = ({ bytes, mtimeMs, size, sha256 }: HostRead): FileLike => ({
  lastModified: mtimeMs,
  size,
  sha256,
  // Decoding drops a leading byte order mark and replaces malformed UTF-8, so only `arrayBuffer`
  // gives the exact bytes.
  text: async () => new TextDecoder().decode(bytes),
  arrayBuffer: async () => new Uint8Array(bytes).buffer,
})

const bytesOf = (data: FileData) => (typeof data === 'string' ? new TextEncoder().encode(data) : data)

function joined(parts: readonly Uint8Array[]): Uint8Array {
  const whole = new Uint8Array(parts.reduce((size, part) => size + part.length, 0))
  let at = 0
  // Parts of 2 and 3 bytes land at 0 and 2 in a whole of 5. Without parts the whole is empty, and
  // so is the file written.
  for (const part of parts) {
    whole.set(part, at)
    at += part.length
  }
  return whole
}

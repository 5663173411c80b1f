import { mkdir, readdir, readFile, rename, rm, rmdir, stat, unlink, writeFile } from 'node:fs/promises'
import { basename, dirname, join, relative } from 'node:path'

import type { DirectoryHandleLike, FileHandleLike } from '#renderer/storage/folder/handles/directoryHandle.ts'

interface Trouble {
  /** Whether files can be given another name; not every browser lets them. */
  readonly moves?: boolean
  /** Whether writing to this path, or moving to it, fails. */
  readonly refuses?: (path: string) => boolean
  /** Whether this file or folder is there and cannot be read. */
  readonly hides?: (path: string) => boolean
}

const places = new WeakMap<object, string>()

/** A real folder as a browser hands it to a tab once the person has granted it. */
export function grantedFolder(root: string, trouble: Trouble = {}): DirectoryHandleLike {
  const { moves = true, refuses = () => false, hides = () => false } = trouble
  const refuse = (test: (path: string) => boolean, path: string) => {
    if (test(relative(root, path))) throw new DOMException('refused', 'NotAllowedError')
  }
  return folderAt(root)

  function folderAt(place: string): DirectoryHandleLike {
    const folder: DirectoryHandleLike = {
      kind: 'directory',
      name: basename(place),
      async getDirectoryHandle(name, { create = false } = {}) {
        const path = child(place, name)
        const found = await kindOf(path)
        if (found === 'file') throw new DOMException('a file', 'TypeMismatchError')
        if (!found && !create) throw absent()
        if (!found) await mkdir(path)
        return folderAt(path)
      },
      async getFileHandle(name, { create = false } = {}) {
        const path = child(place, name)
        const found = await kindOf(path)
        if (found === 'directory') throw new DOMException('a folder', 'TypeMismatchError')
        if (!found && !create) throw absent()
        if (!found) await writeFile(path, '')
        return fileAt(path)
      },
      async removeEntry(name, { recursive = false } = {}) {
        const path = child(place, name)
        const found = await kindOf(path)
        if (!found) throw absent()
        if (found === 'file') await unlink(path)
        else await (recursive ? rm(path, { recursive }) : rmdir(path))
      },
      async *values() {
        refuse(hides, place)
        const entries = await readdir(place, { withFileTypes: true }).catch(() => {
          throw absent()
        })
        for (const entry of entries) {
          const path = join(place, entry.name)
          yield entry.isDirectory() ? folderAt(path) : fileAt(path)
        }
      },
      isSameEntry: async (other) => places.get(other) === place,
    }
    places.set(folder, place)
    return folder
  }

  function fileAt(place: string): FileHandleLike {
    return {
      kind: 'file',
      name: basename(place),
      async getFile() {
        refuse(hides, place)
        const status = await stat(place).catch(() => {
          throw absent()
        })
        const read = async () => new Uint8Array(await readFile(place))
        return {
          lastModified: Math.floor(status.mtimeMs),
          size: status.size,
          text: async () => new TextDecoder().decode(await read()),
          arrayBuffer: async () => (await read()).buffer,
        }
      },
      async createWritable() {
        const parts: (string | Uint8Array)[] = []
        return {
          async write(part) {
            refuse(refuses, place)
            parts.push(part)
          },
          close: () => writeFile(place, Buffer.concat(parts.map((part) => Buffer.from(part)))),
          abort: async () => {},
        }
      },
      ...(moves && {
        async move(name: string) {
          const target = child(dirname(place), name)
          refuse(refuses, target)
          await rename(place, target)
        },
      }),
    }
  }
}

function child(place: string, name: string) {
  if (name === '' || name === '.' || name === '..' || /[/\\]/.test(name)) throw new TypeError('no name')
  return join(place, name)
}

async function kindOf(path: string) {
  const status = await stat(path).catch(() => undefined)
  if (!status) return undefined
  return status.isDirectory() ? 'directory' : 'file'
}

const absent = () => new DOMException('not there', 'NotFoundError')

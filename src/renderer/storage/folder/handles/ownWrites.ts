import type { FileChange, HostFiles } from './hostFiles.ts'

const GONE = 'gone'

/** The host's files, and whether a change that the host reports leaves the folder as this page knows it. */
export function rememberingWrites(files: HostFiles) {
  /** By root and path: the hash of the file as this page last read, wrote or removed it. */
  const known = new Map<string, string>()
  const know = (root: string, path: string, state: string) => known.set(`${root}\0${path}`, state)

  return {
    ours: ({ root, path, stamp }: FileChange): boolean =>
      known.get(`${root}\0${path}`) === (stamp?.sha256 ?? GONE),
    files: {
      ...files,
      async read(root, path) {
        const read = await files.read(root, path)
        if (read) know(root, path, read.sha256)
        return read
      },
      async write(root, path, bytes) {
        const stamp = await files.write(root, path, bytes)
        know(root, path, stamp.sha256)
        return stamp
      },
      async writeTogether(root, writes, removals) {
        const landed = await files.writeTogether(root, writes, removals)
        landed.forEach(({ sha256 }, at) => know(root, writes[at]!.path, sha256))
        removals.forEach((path) => know(root, path, GONE))
        return landed
      },
      async remove(root, path, options) {
        await files.remove(root, path, options)
        know(root, path, GONE)
      },
    } satisfies HostFiles,
  }
}

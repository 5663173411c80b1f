import type { FileChange, HostFiles } from './hostFiles.ts'

const GONE = 'gone'

/** The host's files, and whether a change that the host reports leaves the folder as this page knows it. */
export function rememberingWrites(files: HostFiles) {
  /** By root and path: the hash of the file as this page last read, wrote or removed it. */
  const known = new Map<string, string>()
  const know = (root: string, path: string, state: string) => known.set(`${root}\0${path}`, state)
  const isKnown = ({ root, path, stamp }: FileChange) =>
    known.get(`${root}\0${path}`) === (stamp?.sha256 ?? GONE)

  const underway = new Set<Promise<unknown>>()
  let begun = 0
  async function changing<Answer>(change: () => Promise<Answer>): Promise<Answer> {
    begun += 1
    const answer = change()
    underway.add(answer)
    try {
      return await answer
    } finally {
      underway.delete(answer)
    }
  }

  /** On a busy machine a report comes before the answer of the write that caused it, or after that of the next one. */
  async function standsAsKnown({ root, path }: FileChange): Promise<boolean> {
    for (;;) {
      await Promise.allSettled(underway)
      const before = begun
      const stamp = await files.fingerprint(root, path)
      if (before === begun) return isKnown({ root, path, ...(stamp && { stamp }) })
    }
  }

  return {
    ours: async (change: FileChange): Promise<boolean> =>
      isKnown(change) || standsAsKnown(change).catch(() => false),
    files: {
      ...files,
      async read(root, path) {
        const read = await files.read(root, path)
        if (read) know(root, path, read.sha256)
        return read
      },
      write: (root, path, bytes) =>
        changing(async () => {
          const stamp = await files.write(root, path, bytes)
          know(root, path, stamp.sha256)
          return stamp
        }),
      writeTogether: (root, writes, removals, found) =>
        changing(async () => {
          const landed = await files.writeTogether(root, writes, removals, found)
          landed.forEach(({ sha256 }, at) => know(root, writes[at]!.path, sha256))
          removals.forEach((path) => know(root, path, GONE))
          return landed
        }),
      remove: (root, path, options) =>
        changing(async () => {
          await files.remove(root, path, options)
          know(root, path, GONE)
        }),
    } satisfies HostFiles,
  }
}

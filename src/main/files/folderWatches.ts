import type { FileChange } from '#bridge/channels/files.ts'

import { watchFolder } from './watchFolder.ts'

interface Watch {
  readonly stopping: Promise<() => void>
  /** The pages that asked for it. */
  readonly pages: Set<object>
}

/** One watch for each folder, however many pages follow it. */
export class FolderWatches {
  readonly #tell: (changes: readonly FileChange[]) => void
  readonly #watches = new Map<string, Watch>()

  constructor(tell: (changes: readonly FileChange[]) => void) {
    this.#tell = tell
  }

  /** Fails when the folder cannot be watched. */
  async watch(root: string, page: object): Promise<void> {
    const watch = this.#watches.get(root) ?? this.#begin(root)
    watch.pages.add(page)
    await watch.stopping
  }

  /** The watch goes on for other pages that follow the folder. */
  unwatch(root: string, page: object): void {
    const watch = this.#watches.get(root)
    watch?.pages.delete(page)
    if (watch?.pages.size === 0) this.#end(root)
  }

  stopWatching(): void {
    for (const root of this.#watches.keys()) this.#end(root)
  }

  #begin(root: string): Watch {
    const stopping = watchFolder(root, (changes) => {
      if (changes.some(({ path }) => path === '')) this.#watches.delete(root)
      this.#tell(changes)
    })
    const watch = { stopping, pages: new Set<object>() }
    this.#watches.set(root, watch)
    stopping.catch(() => this.#watches.delete(root))
    return watch
  }

  #end(root: string) {
    this.#watches.get(root)?.stopping.then(
      (stop) => stop(),
      () => {},
    )
    this.#watches.delete(root)
  }
}

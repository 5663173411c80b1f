import { type ImageEntry, imageEntryOf } from '#renderer/model/pictures/pictureEntry.ts'
import type { NewRefusedWrite } from '#renderer/model/refusedWrites/refusedWrites.ts'
import { handOverRefused, watchLanded } from '#renderer/model/repositories/countWrite.ts'
import { nodeAt, type ScopeSnapshot, snapshotOf } from '#renderer/model/repositories/readScopes.ts'
import type { ScopesAndImages } from '#renderer/model/repositories/repositories.ts'
import { keptAt, landed } from '#renderer/model/repositories/scopeWork.ts'
import { repositoryBeneath } from '#renderer/model/repositories/watchRepositories.ts'
import type { Step } from '#renderer/model/scopes/scopeSteps.ts'
import { ShellError } from '#shared/words/shellError.ts'

/** The way of an open scope to its store. A refusal fails with a `ShellError` of its key. */
export interface ScopeWriter {
  readonly scope: { readonly id?: string; readonly path: string }
  /** Answers the revision that the scope then has. */
  write(steps: readonly Step[], expects?: string): Promise<string>
  read(): Promise<ScopeSnapshot | undefined>
  /** Keeps a picture's bytes; it joins the library with the entry that this answers. */
  put(name: string, bytes: Uint8Array): Promise<ImageEntry>
  /** Gives up on writes: the person sees them, and can try them again. */
  handOver(refusals: readonly NewRefusedWrite[]): void
  /** Hears that writes of this scope that were given up on have landed after all. */
  watchHandedLanded(listener: () => void): () => void
}

export function scopeWriter(
  { scopes: watched, images: watchedImages }: ScopesAndImages,
  scope: ScopeWriter['scope'],
): ScopeWriter {
  // The session deals with its own failures, and gives up on a write only when it closes.
  const scopes = repositoryBeneath(watched)
  const images = repositoryBeneath(watchedImages)
  let known = scope.id

  async function idOf(): Promise<string> {
    known ??= nodeAt((await scopes.tree()).root, scope.path)?.id
    if (known === undefined) throw new ShellError('shell.scopeGone')
    return known
  }

  return {
    scope,
    async write(steps, expects) {
      const work = { scope: await idOf(), steps, ...(expects !== undefined && { expects }) }
      return landed(await scopes.apply([work])).revisions[0]!
    },
    async read() {
      const state = await scopes.state(await idOf())
      return state && snapshotOf(state)
    },
    async put(name, bytes) {
      const contentAddress = keptAt(await images.put(await idOf(), name, bytes))
      return { ...(await imageEntryOf(name, bytes)), contentAddress }
    },
    handOver: (refusals) => handOverRefused(watched, refusals),
    watchHandedLanded: (listener) =>
      watchLanded(watched, (refusals) => {
        const isOurs = refusals.some(
          (refusal) =>
            refusal.scope === scope.path || (known !== undefined && refusal.scopeIds?.includes(known)),
        )
        if (isOurs) listener()
      }),
  }
}

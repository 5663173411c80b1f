import {
  isSafeScopePath,
  parentScope,
  scopeFilePath,
  scopePathLabel,
} from '#renderer/model/kinds/scopePaths.ts'
import type { CarriedPeople } from '#renderer/model/repositories/interchange.ts'
import { scopeMoved } from '#renderer/model/repositories/scopeWork.ts'
import type { ScopeSummary } from '#renderer/model/scopes/scopeSummary.ts'
import { scopeTree, sortScopes } from '#renderer/model/treeIndex/scopeTree.ts'
import { SCOPE_FORMAT_VERSION } from '#shared/files/scopeFormatVersion.ts'
import { byId } from '#shared/order.ts'
import { ShellError } from '#shared/words/shellError.ts'

import type { FolderSnapshot } from '../../folderFormat/folderSnapshot.ts'
import { MODEL_FILE, SCOPE_FILE } from '../../folderFormat/layout.ts'
import { folderFormatVersion, scopeSummaryFrom } from '../../folderFormat/scopeHeader.ts'
import { type DirectoryHandleLike, freshly, isAbsent } from '../handles/directoryHandle.ts'
import { folderAt, removeAt } from '../handles/folderFiles.ts'
import { holdsHistory } from '../handles/holdsHistory.ts'
import type { BegunFile, BegunLanding, BegunMove, LandingStore } from '../opening/folderOpening.ts'
import { bringPeopleIntoFolder } from '../people/folderPeopleRepository.ts'
import { begunLanding } from './begunLanding.ts'
import { descriptionsIn, modelsIn, type ScopeModel, type ScopesRead } from './indexReading.ts'
import {
  afresh,
  type Diagnostics,
  folderRevision,
  isoOf,
  latestIn,
  readScopeAt,
  sayingTo,
  type ScopesFolder,
  scopesUnder,
} from './scopeReading.ts'
import { planWrite, revisionAfter, type SaveEntry } from './scopeWritePlan.ts'
import { landPlans, setAsideAll } from './stagedLanding.ts'

export interface FoundHeader {
  readonly path: string
  readonly text: string
  /** Whether it is a header of today's form. */
  readonly current: boolean
  readonly updatedAt?: string
}

/** Files that nothing names any more once the scopes have landed. */
interface Leaving {
  readonly files: readonly BegunFile[]
  letGo(): Promise<void>
}

interface Beside {
  /** Told the revision that each scope will have, before anything is written. */
  readonly begins?: (revisions: readonly string[]) => Promise<void>
  /** Goes after the scopes have landed, and when the folder opens again after a stop in between. */
  readonly leaving?: Leaving | undefined
  /** Come then too. A register that takes nobody says so to whoever brings them in afterwards. */
  readonly people?: CarriedPeople | undefined
}

export type LoadedScope = FolderSnapshot & { readonly revision: string }

/**
 * Whole scopes in a folder of plain files, each in a folder of its own. Every call sees the folder as it is; whoever
 * writes has its writes follow one another.
 */
export class FileSystemScopeStore {
  readonly id = 'folder on disk'
  readonly root: DirectoryHandleLike
  readonly #from: ScopesFolder
  readonly #diagnostics: Diagnostics | undefined
  readonly #landing: LandingStore | undefined
  readonly #indexed: ScopesRead = new Map()
  #move: BegunMove | undefined

  constructor(
    root: DirectoryHandleLike,
    diagnostics?: Diagnostics,
    pictures: ScopesFolder['pictures'] = 'with',
    landing?: LandingStore,
  ) {
    this.root = root
    this.#diagnostics = diagnostics
    this.#landing = landing
    this.#from = { root, pictures, say: sayingTo(diagnostics) }
  }

  /** Every header of the tree, parents first, and where a folder or header would not read. */
  async headers(dated = true): Promise<{
    readonly headers: readonly FoundHeader[]
    readonly unreadable: readonly string[]
  }> {
    const unreadable: string[] = []
    const visits = await scopesUnder(this.#from, (_, path, cause) => {
      this.#sayUnread(path, cause)
      if (!isAbsent(cause) || path === '') unreadable.push(path)
    })
    const headers = await Promise.all(
      visits.map(async ({ folder, path, text, current }) => {
        const updatedAt = dated ? await latestIn(this.#from, folder) : undefined
        return text === undefined ? [] : [{ path, text, current, ...(updatedAt && { updatedAt }) }]
      }),
    )
    return { headers: headers.flat(), unreadable }
  }

  /** All scopes that read, and the folders of those that did not. */
  async list(): Promise<ScopeSummary & { readonly unreadable?: readonly string[] }> {
    const { headers, unreadable: unread } = await this.headers()
    const unreadable = [...unread]
    const summaries = headers.flatMap(({ path, text, current, updatedAt }) => {
      const summary = scopeSummaryFrom(text, path, updatedAt)
      if (summary) return [summary]
      if (current) {
        this.#sayUnread(path, new Error('a scope header this build cannot read'))
        unreadable.push(path)
      }
      return []
    })
    const tree = scopeTree(summaries, this.root.name)
    return {
      ...tree,
      children: sortScopes(tree.children),
      ...(unreadable.length > 0 && { unreadable: unreadable.toSorted(byId) }),
    }
  }

  /** The scopes whose folders an older version wrote. */
  async outdated(): Promise<string[]> {
    try {
      const visits = await scopesUnder(this.#from, (what, _, cause) => {
        if (what === 'listing') throw cause
        this.#from.say('a scope header', cause)
      })
      const isOutdated = (text = '') =>
        (folderFormatVersion(text) ?? SCOPE_FORMAT_VERSION) < SCOPE_FORMAT_VERSION
      return visits.filter(({ current, text }) => !current || isOutdated(text)).map(({ path }) => path)
    } catch (cause) {
      this.#from.say("the folder's format", cause)
      return []
    }
  }

  /** `held` tells whether there were scopes at a path or below it; without it, there may have been. */
  models(held: (path: string) => boolean = () => true): Promise<ScopeModel[]> {
    return modelsIn(this.#from, held, this.#indexed)
  }

  async descriptions(path: string): Promise<ReadonlyMap<string, string> | undefined> {
    if (!isSafeScopePath(path)) return undefined
    return descriptionsIn(this.#from, path).catch((cause: unknown) => {
      this.#from.say('the descriptions', cause)
      return undefined
    })
  }

  /** The scope with the date and the revision of its files; nothing where there is none that reads. */
  async load(path: string): Promise<LoadedScope | undefined> {
    if (!isSafeScopePath(path)) return undefined
    try {
      const { scope, files } = (await readScopeAt(this.#from, path)) ?? {}
      if (!scope || !files) return undefined
      // A large scope takes long to print; whatever waits goes first.
      await new Promise((next) => setTimeout(next))
      const updatedAt = isoOf(files.map(({ lastModified }) => lastModified))
      return { ...scope, ...(updatedAt && { updatedAt }), revision: folderRevision(files) }
    } catch (cause) {
      this.#from.say('a scope', cause)
      return undefined
    }
  }

  /** The revision that `load` would give, taken from the disk itself. */
  async revisionNow(path: string): Promise<string | undefined> {
    const read = await readScopeAt(afresh(this.#from), path)
    return read?.scope && folderRevision(read.files)
  }

  async save(scope: FolderSnapshot, expects?: string): Promise<void> {
    await this.saveTogether([{ scope, expects }])
  }

  /** Lands all of the scopes, or throws with none of them changed. Answers where unread files were copied to. */
  async saveTogether(
    entries: readonly SaveEntry[],
    { begins, leaving, people }: Beside = {},
  ): Promise<readonly string[]> {
    const plans = []
    for (const entry of entries) plans.push(await planWrite(this.#from, entry))
    await begins?.(plans.map(revisionAfter))
    const copies = await setAsideAll(plans)
    const begun = this.#landing && begunLanding(plans, leaving?.files, people)
    if (begun) await this.#noteLanding(begun)
    try {
      await landPlans(this.root, plans, this.#diagnostics)
      await leaving?.letGo()
      if (people) await bringPeopleIntoFolder(this.root, people).catch(() => {})
    } finally {
      // Whoever waits for the save hears of a failure, and decides what becomes of the rest.
      if (begun) await this.#noteLanding(undefined)
    }
    return copies
  }

  /** Carries a scope to another place, with what the next opening needs to finish that. */
  async whileMoving(move: BegunMove, carry: () => Promise<void>): Promise<void> {
    this.#move = move
    await this.#noteLanding(undefined)
    try {
      await carry()
    } finally {
      this.#move = undefined
      await this.#noteLanding(undefined)
    }
  }

  async #noteLanding(landing: BegunLanding | undefined): Promise<void> {
    const begun = this.#move ? { writes: [], removals: [], ...landing, move: this.#move } : landing
    await this.#landing?.write(begun).catch((cause: unknown) => {
      const message = 'a landing could not be noted'
      this.#diagnostics?.report({ level: 'warn', where: 'folder', message, cause })
    })
  }

  /** Removes what a new scope consists of, and leaves all else in its folder. */
  async takeBack(path: string): Promise<void> {
    for (const name of [SCOPE_FILE, MODEL_FILE]) await removeAt(this.root, scopeFilePath(path, name))
  }

  /** Removes the scope's folder with all it holds. The organisation's own stays. */
  async remove(path: string, expects?: string): Promise<void> {
    const above = isSafeScopePath(path) ? parentScope(path) : undefined
    if (above === undefined) return
    const now = expects === undefined ? undefined : await this.revisionNow(path)
    if (now !== undefined && now !== expects) throw scopeMoved(path)

    const root = freshly(this.root)
    const folder = await folderAt(root, path)
    if (!folder) return
    if (await holdsHistory(folder)) throw new ShellError('shell.pathRefused')
    const parent = await folderAt(root, above)
    const failure = await parent?.removeEntry(scopePathLabel(path), { recursive: true }).then(
      () => undefined,
      (cause: unknown) => cause,
    )
    if (!(await folderAt(root, path))) return
    throw failure instanceof ShellError ? failure : new ShellError('shell.folderUnavailable')
  }

  #sayUnread(path: string, cause: unknown) {
    this.#from.say(path === '' ? "the folder's listing" : 'a folder of the tree', cause)
  }
}

/*
 * Rebuilds what a scope held at a commit by reading git objects, without touching the working
 * files. A caller first finds where the scope was with `placeAt`, then asks for the files of that
 * place or for the whole state. The state is opened from the format files found there and joined
 * with its picture library. Results are remembered by sha, and since a commit's content never
 * changes, remembered file lists and states don't go stale.
 */
import { isWithinScope, ROOT_SCOPE, scopeFilePath } from '#renderer/model/kinds/scopePaths.ts'
import { imageEntryOf } from '#renderer/model/pictures/pictureEntry.ts'
import { isImageFile } from '#renderer/model/pictures/pictureNames.ts'
import type { ScopeState } from '#renderer/model/repositories/repositories.ts'

import { bytesOf, type FolderFile } from '../../folderFormat/folderFile.ts'
import { jsonRecordIn } from '../../folderFormat/jsonIn.ts'
import { IMAGES_FOLDER, isFormatPath, SCOPE_FILE, SCOPE_FOLDERS } from '../../folderFormat/layout.ts'
import { isOlderHeader, isSupersededPath } from '../../folderFormat/olderHeader.ts'
import { openScopeFolder } from '../../folderFormat/openScopeFolder.ts'
import type { FolderGit, TreeRow } from '../git/folderGit.ts'
import { Lru } from '../handles/recentlyUsed.ts'
import { LIBRARY_KEY, libraryFromRows, rowsOf } from '../pictures/libraryFromRows.ts'
import { folderRevision } from '../scopes/scopeReading.ts'
import { revisionOf, stateFrom } from '../scopes/scopeState.ts'
import type { AskedScope, Question, ScopeCommits } from './scopeCommits.ts'

/** Blob ids by path, from the scope's folder. */
export type OwnFiles = ReadonlyMap<string, string>

/** Where a scope was at a commit. */
export interface PastPlace {
  readonly sha: string
  readonly address: string
}

const STATES = 256
const PLACES = 1024

/** What scopes held at a commit. */
export class PastScopes {
  readonly #git: FolderGit
  readonly #commits: ScopeCommits
  readonly #states = new Lru<string, ScopeState | undefined>(STATES)
  readonly #own = new Lru<string, OwnFiles>(STATES)
  readonly #places = new Lru<string, string | undefined>(PLACES)

  constructor(git: FolderGit, commits: ScopeCommits) {
    this.#git = git
    this.#commits = commits
  }

  /** Pictures that no header lists are read only where they are asked for. */
  async stateOf(
    { sha, address }: PastPlace,
    id: string,
    withPictures: boolean,
  ): Promise<ScopeState | undefined> {
    // Whether pictures were read is part of the key, since the two readings can give different
    // libraries.
    const key = [sha, id, address, String(withPictures)].join('\0')
    // Asks `has` and not the value, because undefined is an answer worth remembering too: no scope
    // could be opened there.
    if (!this.#states.has(key)) this.#states.set(key, await this.#read({ sha, address }, id, withPictures))
    // Callers get a copy, so changing it leaves the remembered state as it was.
    return structuredClone(this.#states.get(key))
  }

  async ownFiles({ sha, address }: PastPlace): Promise<OwnFiles> {
    const key = `${sha}\0${address}`
    const known = this.#own.get(key)
    if (known) return known
    const own = ownFilesAt(address, await this.#git.treeAt(sha, address))
    this.#own.set(key, own)
    return own
  }

  /** Where a scope was at a commit, which need not be one of its own; nothing where it was not there yet. */
  async placeAt(sha: string, scope: AskedScope, question: Question): Promise<PastPlace | undefined> {
    const key = `${sha}\0${scope.id}`
    if (!this.#places.has(key)) this.#places.set(key, await this.#addressAt(sha, scope, question))
    const address = this.#places.get(key)
    // The address may come from the list of held ones without a look at this commit, so the header
    // there has to confirm that it is this scope.
    if (address === undefined || (await this.#commits.identityAt(sha, address)) !== scope.id) return undefined
    const place = { sha, address }
    // An address without a header still gets an identity, derived from the address itself, so the
    // header file must be there as well.
    return (await this.ownFiles(place)).has(SCOPE_FILE) ? place : undefined
  }

  async #addressAt(sha: string, scope: AskedScope, question: Question): Promise<string | undefined> {
    // With one address there is nothing to choose, and with none the result is undefined.
    if (scope.held.length < 2) return scope.held[0]
    const paths = scope.held.includes(ROOT_SCOPE) ? undefined : scope.held
    // Goes back from the commit along first parents to the nearest entry of the scope. If it moved
    // from `a` to `b` after this commit, the entry found still says `a`.
    const line = this.#commits.listed({ ...question, asked: [scope] }, { tip: sha, paths, firstParent: true })
    for await (const { members } of line) if (members[0]) return members[0].address
    return undefined
  }

  async #read(
    { sha, address }: PastPlace,
    id: string,
    withPictures: boolean,
  ): Promise<ScopeState | undefined> {
    const own = [...(await this.ownFiles({ sha, address })).keys()]
    const isPicture = (path: string) => path.startsWith(`${IMAGES_FOLDER}/`)
    const files = await this.#filesAt(
      { sha, address },
      own.filter((path) => (isFormatPath(path) && !isPicture(path)) || isSupersededPath(path)),
    )
    // A file at a superseded path counts only if its text really is an older header.
    const known = files.filter(({ path, text = '' }) => !isSupersededPath(path) || isOlderHeader(path, text))
    const snapshot = openScopeFolder(known, address)
    if (!snapshot) return undefined

    const pictures = own
      .filter((path) => isPicture(path) && isImageFile(path) && !/(?:^|\/)\./.test(path))
      .map((path) => ({ file: path.slice(IMAGES_FOLDER.length + 1) }))
    const library = await libraryFromRows(rowsOf(snapshot.carried?.[LIBRARY_KEY]), {
      files: pictures,
      describe: async ({ file }, name) => {
        // Returns before git is asked, which keeps a state without pictures cheap.
        if (!withPictures) return undefined
        const [read] = await this.#filesAt({ sha, address }, [`${IMAGES_FOLDER}/${file}`])
        return read && imageEntryOf(name, bytesOf(read))
      },
    })
    const header = jsonRecordIn(known.find(({ path }) => path === SCOPE_FILE)?.text) ?? {}
    const summary = { path: address, name: snapshot.model.name, diagrams: 0, children: [] }
    const revision = revisionOf(address, folderRevision(known), library)
    return stateFrom({ id, address, header, summary }, snapshot, library, revision)
  }

  async #filesAt({ sha, address }: PastPlace, paths: readonly string[]): Promise<FolderFile[]> {
    const read = await this.#git.readAt(
      sha,
      paths.map((path) => scopeFilePath(address, path)),
    )
    // Git is asked for paths from the top of the folder, while the format code wants them from the
    // scope's own, so each is turned back.
    return read.map((file) => ({ ...file, path: insideOf(address, file.path) }) as FolderFile)
  }
}

/** What lies in the scope's folder, without the folders of the scopes below it. */
function ownFilesAt(address: string, listing: readonly TreeRow[]): OwnFiles {
  const files = listing
    .filter(({ path }) => path !== address && isWithinScope(path, address))
    .map(({ path, blob }) => [insideOf(address, path), blob] as const)
  // Each folder with a header of its own is a scope below, unless it lies in one of the format's
  // folders or a hidden one. The scope's own header has no slash before it and so doesn't match.
  const below = new Set(
    files.flatMap(([path]) => {
      const [top = ''] = path.split('/')
      const isHeader = path.endsWith(`/${SCOPE_FILE}`)
      return isHeader && !SCOPE_FOLDERS.includes(top) && !top.startsWith('.')
        ? [path.slice(0, -SCOPE_FILE.length - 1)]
        : []
    }),
  )
  const isBelow = (path: string) =>
    path.split('/').some((_, at, names) => at > 0 && below.has(names.slice(0, at).join('/')))
  return new Map(files.filter(([path]) => !isBelow(path)))
}

export const insideOf = (address: string, path: string): string =>
  address === ROOT_SCOPE ? path : path.slice(address.length + 1)

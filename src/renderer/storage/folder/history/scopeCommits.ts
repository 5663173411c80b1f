import { ROOT_SCOPE, scopeFilePath } from '#renderer/model/kinds/scopePaths.ts'
import { isOutOfHistory } from '#shared/files/settingsFolder.ts'

import { jsonRecordIn } from '../../folderFormat/jsonIn.ts'
import { SCOPE_FILE } from '../../folderFormat/layout.ts'
import type { Commit, FolderGit, LogWanted } from '../git/folderGit.ts'
import { Lru } from '../handles/recentlyUsed.ts'
import type { FolderScopes } from '../scopes/folderScopes.ts'
import { declaredId, identityAt } from '../scopes/scopeIdentity.ts'
import { mayHoldScopes } from '../scopes/scopeReading.ts'
import { eachText } from './budgetedTexts.ts'
import { movesOf, SCOPE_TRAILER, trailersOf } from './commitMessages.ts'

/** A scope with every address that it has had. */
export interface AskedScope {
  readonly id: string
  readonly held: readonly string[]
}

/** What is asked of the history, and the addresses of all scopes as they are now. */
export interface Question {
  readonly asked: readonly AskedScope[]
  readonly present: ReadonlySet<string>
}

/** A commit that is an entry of a scope, which was at this address then. */
export interface Member {
  readonly commit: Commit
  readonly id: string
  readonly address: string
}

export interface ListedCommit {
  readonly commit: Commit
  /** Where the commit stands in the listing. */
  readonly index: number
  readonly members: readonly Member[]
}

const CHUNK = 200
const MESSAGES = 5000
const REMEMBERED = 1024

/** The scope that a changed path belongs to: the deepest whose folder holds it. */
export function ownerOf(path: string, isScope: (address: string) => boolean): string | undefined {
  if (isOutOfHistory(path)) return undefined
  let above = path.normalize('NFC')
  while (above !== ROOT_SCOPE) {
    above = above.slice(0, Math.max(above.lastIndexOf('/'), 0))
    if (isScope(above)) return above
  }
  return undefined
}

/** Finds the commits that are about a scope, by what they say or else by what they changed. */
export class ScopeCommits {
  readonly #tree: FolderScopes
  readonly #git: FolderGit
  /** By commit and address. */
  readonly #identities = new Lru<string, string>(REMEMBERED)
  /** By the blob of a header. */
  readonly #declared = new Lru<string, string | undefined>(REMEMBERED)

  constructor(tree: FolderScopes, git: FolderGit) {
    this.#tree = tree
    this.#git = git
  }

  async question(scopes: readonly string[], tip: string): Promise<Question> {
    const { nodes } = await this.#tree.walk()
    const now = new Map(nodes.map(({ id, address }) => [id, address.normalize('NFC')]))
    const held = new Map(scopes.map((id) => [id, new Set(now.has(id) ? [now.get(id)!] : [])]))
    for await (const { message } of this.#naming([...held.keys()], tip)) {
      for (const trailers of [trailersOf(message), movesOf(message)]) {
        for (const [id, address] of trailers) held.get(id)?.add(address)
      }
    }
    return {
      asked: [...held].map(([id, addresses]) => ({ id, held: [...addresses] })),
      present: new Set(now.values()),
    }
  }

  /** The commits that may be about what is asked, from one place of their listing on. */
  async *listed(
    question: Question,
    {
      tip,
      index: first = 0,
      paths,
      firstParent = false,
      prepare = async () => {},
    }: {
      readonly tip: string
      readonly index?: number
      readonly paths?: readonly string[] | undefined
      readonly firstParent?: boolean
      /** Hears of every commit before it is listed, many at a time. */
      readonly prepare?: (commits: readonly Commit[]) => Promise<void>
    },
  ): AsyncGenerator<ListedCommit, void> {
    for (let skip = first; ; skip += CHUNK) {
      const wanted = { tip, skip, limit: CHUNK, ...(paths && { paths }), ...(firstParent && { firstParent }) }
      const commits = await this.#git.log(wanted)
      await prepare(commits)
      const members = await this.membersOf(commits, question)
      for (const [at, commit] of commits.entries()) yield { commit, index: skip + at, members: members[at]! }
      if (commits.length < CHUNK) return
    }
  }

  /**
   * For each commit, the scopes that it is an entry of. One made elsewhere is an entry of a scope where it changed
   * the scope's own files, and the header there said that this is the scope.
   */
  async membersOf(commits: readonly Commit[], { asked, present }: Question): Promise<Member[][]> {
    const said = commits.map((commit) => namedIn(commit, asked))
    const seeming = commits.map((commit, at) => (said[at] ? [] : changedIn(commit, asked, present)))
    const isOwn = await this.#changedThemselves(seeming.flat())
    const likely = seeming.map((members) => members.filter(isOwn))
    const identities = await this.#identitiesAt(
      likely.flat().map(({ commit, address }) => [commit.sha, address] as const),
    )
    const isThere = ({ commit, id, address }: Member) => identities.get(placeKey(commit.sha, address)) === id
    return commits.map((_, at) => said[at] ?? firstOfEach(likely[at]!.filter(isThere)))
  }

  /** Scopes that have moved since had headers elsewhere then: what changed below such a header was theirs. */
  async #changedThemselves(members: readonly Changed[]): Promise<(member: Changed) => boolean> {
    const doubtful = members.filter(({ folders }) => folders.every((above) => above.length > 0))
    const places = new Map(
      doubtful.flatMap(({ commit: { sha }, folders }) =>
        folders
          .flat()
          .map((folder) => [placeKey(sha, folder), { sha, path: scopeFilePath(folder, SCOPE_FILE) }]),
      ),
    )
    const blobs = places.size > 0 ? await this.#git.blobsAt([...places.values()]) : []
    const scopes = new Set([...places.keys()].filter((_, at) => blobs[at] !== undefined))
    return ({ commit, folders }) =>
      folders.some((above) => !above.some((folder) => scopes.has(placeKey(commit.sha, folder))))
  }

  /** What the header at an address said of the scope there. */
  async identityAt(sha: string, address: string): Promise<string> {
    return (await this.#identitiesAt([[sha, address]])).get(placeKey(sha, address))!
  }

  /** All headers are read at once, never one for each commit. */
  async #identitiesAt(
    places: readonly (readonly [sha: string, address: string])[],
  ): Promise<ReadonlyMap<string, string>> {
    const found = new Map<string, string>()
    const unknown: { sha: string; address: string; path: string }[] = []
    for (const [sha, address] of places) {
      const known = this.#identities.get(placeKey(sha, address))
      if (known === undefined) unknown.push({ sha, address, path: scopeFilePath(address, SCOPE_FILE) })
      else found.set(placeKey(sha, address), known)
    }
    if (unknown.length === 0) return found

    const blobs = await this.#git.blobsAt(unknown.map(({ sha, path }) => ({ sha, path })))
    const declared = new Map<string, string | undefined>()
    const unread = new Set<string>()
    for (const blob of blobs) {
      if (blob === undefined) continue
      if (this.#declared.has(blob)) declared.set(blob, this.#declared.get(blob))
      else unread.add(blob)
    }
    await eachText(this.#git, unread, (blob, text) => {
      const header = jsonRecordIn(text)
      declared.set(blob, header && declaredId(header))
      this.#declared.set(blob, declared.get(blob))
    })
    for (const [at, { sha, address }] of unknown.entries()) {
      const identity = declared.get(blobs[at] ?? '') ?? identityAt(address)
      found.set(placeKey(sha, address), identity)
      this.#identities.set(placeKey(sha, address), identity)
    }
    return found
  }

  /** The commits whose message names one of the scopes, and perhaps others. */
  async *#naming(ids: readonly string[], tip: string): AsyncGenerator<Commit, void> {
    if (ids.length === 0) return
    yield* this.messages({
      tip,
      grep: ids.length === 1 ? `${SCOPE_TRAILER}: ${ids[0]} ` : `${SCOPE_TRAILER}: `,
    })
  }

  /** The commits from the tip down with what they say, and without what they changed. */
  async *messages(wanted: Pick<LogWanted, 'grep' | 'tip'>): AsyncGenerator<Commit, void> {
    for (let skip = 0; ; skip += MESSAGES) {
      const commits = await this.#git.log({ ...wanted, skip, limit: MESSAGES, bare: true })
      yield* commits
      if (commits.length < MESSAGES) return
    }
  }
}

const placeKey = (sha: string, address: string) => `${sha}\0${address}`

/** Nothing for a commit that says nothing of scopes. */
function namedIn(commit: Commit, asked: readonly AskedScope[]): Member[] | undefined {
  const trailers = trailersOf(commit.message)
  if (trailers.size === 0) return undefined
  return asked.flatMap(({ id }) => {
    const address = trailers.get(id)
    return address === undefined ? [] : [{ commit, id, address }]
  })
}

interface Changed extends Member {
  /** For each path that changed, the folders between the scope's own and the file that may have been scopes. */
  readonly folders: readonly (readonly string[])[]
}

/** Every address of the scopes at which the commit changed something that belongs to no scope now below it. */
function changedIn(commit: Commit, asked: readonly AskedScope[], present: ReadonlySet<string>): Changed[] {
  return asked.flatMap(({ id, held }) =>
    held.flatMap((address) => {
      const isOwn = (path: string) =>
        ownerOf(path, (each) => each === address || present.has(each)) === address
      const folders = commit.changed.filter(isOwn).map((path) => foldersBetween(address, path))
      return folders.length > 0 ? [{ commit, id, address, folders }] : []
    }),
  )
}

function foldersBetween(address: string, path: string): string[] {
  const depth = address === ROOT_SCOPE ? 0 : address.split('/').length
  const segments = path.split('/').slice(0, -1)
  const own = segments.findIndex((name, at) => at >= depth && !mayHoldScopes(name))
  const last = own < 0 ? segments.length : own
  return segments.slice(depth, last).map((_, at) => segments.slice(0, depth + at + 1).join('/'))
}

function firstOfEach(members: readonly Member[]): Member[] {
  return members.filter(({ id }, at) => members.findIndex((each) => each.id === id) === at)
}

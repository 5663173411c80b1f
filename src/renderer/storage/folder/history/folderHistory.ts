/*
 * Serves the history of scopes out of a git folder: it commits snapshots and moves, pages through
 * entries, rebuilds past states and sets labels. Reading starts with a question that gathers the
 * addresses the asked scopes have had. The commits listed for it become members, one for each
 * scope a commit is about, and members become entries. An entry id joins the commit's sha with a
 * mark made from the scope, so an id works only together with its scope. Snapshots and labels take
 * a turn of the tree's `serial` themselves, while moves rely on the caller's turn.
 */
import { isWithinScope, ROOT_SCOPE } from '#renderer/model/kinds/scopePaths.ts'
import type {
  EntriesWanted,
  HistoryEntry,
  HistoryPage,
  HistoryRepository,
  Labelled,
  Moved,
  RecordWanted,
  ScopeState,
} from '#renderer/model/repositories/repositories.ts'
import { fingerprint } from '#shared/files/fingerprint.ts'
import { isLabelSpace, isSpacedLabel, labelSlug } from '#shared/files/labelSlug.ts'
import { ShellError } from '#shared/words/shellError.ts'

import { isFormatPath } from '../../folderFormat/layout.ts'
import type { FolderGit, Tag, WorkingChange } from '../git/folderGit.ts'
import type { ScopeMove } from '../scopes/folderScopeRepository.ts'
import type { FolderScopes } from '../scopes/folderScopes.ts'
import { moveMessage, movesOf, snapshotMessage, trailersOf } from './commitMessages.ts'
import { insideOf, PastScopes } from './pastScopes.ts'
import { pathsOf, RecordHistory } from './recordHistory.ts'
import { type Member, ownerOf, type Question, ScopeCommits } from './scopeCommits.ts'

interface Cursor {
  /**
   * Later pages go on from the tip of the first one, so commits made in between don't shift the
   * index.
   */
  readonly tip: string
  /** Where its commit stands among those from the tip down. */
  readonly index: number
  /** Which of the commit's entries comes next. */
  readonly member: number
}

const PAGE = 50

/** The history of a folder's scopes. Each entry is a commit, and each label a tag. */
export class FolderHistory implements HistoryRepository {
  readonly id = 'folder (git)'
  readonly #tree: FolderScopes
  readonly #git: FolderGit
  readonly #commits: ScopeCommits
  readonly #past: PastScopes
  readonly #records: RecordHistory

  constructor(tree: FolderScopes, git: FolderGit) {
    this.#tree = tree
    this.#git = git
    this.#commits = new ScopeCommits(tree, git)
    // The same `ScopeCommits` and `PastScopes` are handed on, so what one reading remembers of a
    // commit serves the others too.
    this.#past = new PastScopes(git, this.#commits)
    this.#records = new RecordHistory(git, this.#past)
  }

  record({ scopes, subject }: RecordWanted): Promise<readonly HistoryEntry[]> {
    return this.#tree.serial(async () => {
      await this.#git.start()
      // Checked before anything is gathered or committed, so a folder that is not ready fails with
      // nothing written.
      const readiness = await this.#git.readiness()
      if (readiness !== 'ready') {
        throw new ShellError(readiness === 'midway' ? 'shell.historyMidway' : 'shell.historyDetached')
      }

      // Without `scopes`, every scope with changes is closed. Changes that belong to no scope are
      // in none of these lists and stay out of the commit.
      const closing = (await this.#changed(await this.#git.changes())).filter(
        ({ id }) => !scopes || scopes.includes(id),
      )
      if (closing.length === 0) return []

      const paths = closing.flatMap((scope) => scope.paths)
      // One commit covers all closing scopes, and its message names them. It is then read back
      // from git, so these entries are built from the same data as those listed later.
      const sha = await this.#git.commit(paths, snapshotMessage(subject, closing))
      const [commit] = sha === undefined ? [] : await this.#git.log({ tip: sha, limit: 1 })
      if (!commit) return []
      const tags = await this.#git.tags()
      return closing.map(({ id, address }) => entryOf({ commit, id, address }, tags))
    })
  }

  /**
   * Keeps a move with the scopes whose references went along, in one entry. To be called within the turn of the move.
   * Where no commit can be made now, the next snapshot has it.
   */
  async recordMoves(moves: readonly ScopeMove[], naming: readonly string[]): Promise<void> {
    // Only the first move decides which paths count as moved. The others reach the message alone.
    const [first] = moves
    if (!first || !(await this.#git.keeping()) || (await this.#git.readiness()) !== 'ready') return
    const changes = await this.#git.changes()
    // A move shows as files gone from the old address and files new at the other. For `a/x` moved
    // to `b/x`, both `a/x/f` and `b/x/f` have to match, or the commit would hold half of the move.
    const isMoved = (path: string) => [first.from, first.to].some((address) => isWithinScope(path, address))
    const moved = changes.map(({ path }) => path).filter(isMoved)
    const carried = (await this.#changed(changes.filter(({ path }) => !isMoved(path)))).flatMap((scope) => {
      // What a person keeps beside the scope has nothing to do with the move.
      const paths = scope.paths.filter((path) => isFormatPath(insideOf(scope.address, path)))
      // A scope goes along only if it is among `naming` and still has a path left after the
      // filter. Other changes stay uncommitted for a later snapshot.
      return naming.includes(scope.id) && paths.length > 0 ? [{ ...scope, paths }] : []
    })
    const paths = [...moved, ...carried.flatMap((scope) => scope.paths)]
    await this.#git.commit(paths, moveMessage(moves, carried))
  }

  /** The scopes that hold any of the changes, each with the paths that are its own. */
  async #changed(
    changes: readonly WorkingChange[],
  ): Promise<readonly (Pick<Member, 'address' | 'id'> & { readonly paths: readonly string[] })[]> {
    const { nodes } = await this.#tree.walk()
    // `ownerOf` looks addresses up in NFC, so the keys must be in NFC too, or a folder with a
    // decomposed accent in its name would never be found.
    const paths = new Map(nodes.map(({ address }) => [address.normalize('NFC'), [] as string[]]))
    for (const { path } of changes) {
      const owner = ownerOf(path, (address) => paths.has(address))
      // The path keeps the spelling git gave it, because the commit is made from these paths.
      if (owner !== undefined) paths.get(owner)!.push(path)
    }
    return nodes
      .map(({ id, address }) => ({ id, address: address.normalize('NFC') }))
      .map((scope) => ({ ...scope, paths: paths.get(scope.address)! }))
      .filter((scope) => scope.paths.length > 0)
  }

  async entries({ scopes, record, limit = PAGE, after }: EntriesWanted): Promise<HistoryPage> {
    const from = after === undefined ? undefined : cursorOf(after)
    // A cursor that can't be parsed leaves no tip and gives an empty page, just as a folder
    // without a head does.
    const tip = after === undefined ? await this.#git.head() : from?.tip
    if (tip === undefined) return { entries: [] }
    const question = await this.#commits.question(scopes, tip)
    const held = [...new Set(question.asked.flatMap((scope) => scope.held))]
    if (held.length === 0) return { entries: [] }

    // The root holds everything, so a path filter would only leave commits out. A record still
    // narrows the paths, even at the root.
    const inside = held.includes(ROOT_SCOPE) ? undefined : held
    const listing = this.#commits.listed(question, {
      tip,
      index: from?.index ?? 0,
      paths: record ? held.flatMap((address) => pathsOf(record, address)) : inside,
      ...(record && { prepare: (commits) => this.#records.prepare(commits, record) }),
    })
    // With a size of 0 the first match would end the page at its own position, and paging would
    // never get ahead.
    const size = Math.max(1, limit)
    const found: Member[] = []
    for await (const { index, members } of listing) {
      for (const [at, member] of members.entries()) {
        // Members of this commit before the cursor were dealt with on the page before.
        if (from && index === from.index && at < from.member) continue
        if (record && !(await this.#records.touches(member, record, question))) continue
        // The page ends only when one more match turns up, and that match becomes the cursor. With
        // a limit of 2 and matches at 0:0, 0:1 and 3:0, the first two are returned and `next` ends
        // in `3:0`. Without a further match there is no `next`.
        if (found.length === size) {
          return { entries: await this.#shown(found), next: [tip, index, at].join(':') }
        }
        found.push(member)
      }
    }
    return { entries: await this.#shown(found) }
  }

  async stateAt(scope: string, entry: string): Promise<ScopeState | undefined> {
    const member = await this.#member(scope, entry)
    return member && this.#past.stateOf({ sha: member.commit.sha, address: member.address }, scope, true)
  }

  /** Of all scopes, that of the entry itself too. */
  async movesSince(scope: string, entry: string): Promise<readonly Moved[]> {
    const past = commitOf(scope, entry)
    const tip = await this.#git.head()
    const moves: Moved[] = []
    if (past === undefined || tip === undefined) return moves
    for await (const { sha, message } of this.#commits.messages({ tip })) {
      const now = trailersOf(message)
      // Where the message doesn't name the scope's new address, the old one stands for both ends.
      // Moves are added before the loop can stop, which is what takes in the entry's own.
      for (const [id, from] of movesOf(message)) moves.push({ from, to: now.get(id) ?? from })
      if (sha === past) break
    }
    return moves
  }

  label(scope: string, entry: string, name: string): Promise<Labelled> {
    return this.#tree.serial(async () => {
      const member = await this.#member(scope, entry)
      if (!member) return 'gone'
      const slug = labelSlug(name)
      if (slug === '') return 'unnamed'

      const label = `${labelSpace(scope)}/${slug}`
      // Folder-wide tags show on entries of every scope, so one that comes to the same slug counts
      // as taken as well.
      const isTaken = (tag: Tag) => tag.name === label || (isFolderWide(tag) && labelSlug(tag.name) === slug)
      if ((await this.#git.tags()).some(isTaken)) return 'exists'
      return this.#git.tag(member.commit.sha, label, name.trim())
    })
  }

  async #shown(members: readonly Member[]): Promise<HistoryEntry[]> {
    const tags = members.length > 0 ? await this.#git.tags() : []
    return members.map((member) => entryOf(member, tags))
  }

  async #member(scope: string, entry: string): Promise<Member | undefined> {
    const sha = commitOf(scope, entry)
    if (sha === undefined) return undefined
    // A sha that git can't find is treated as no entry, not as a failure.
    const [commit] = await this.#git.log({ tip: sha, limit: 1 }).catch(() => [])
    // Git also resolves short shas and branch names, so the commit found must bear exactly the sha
    // that was asked for.
    if (commit?.sha !== sha) return undefined
    const question: Question = await this.#commits.question([scope], sha)
    const [members = []] = await this.#commits.membersOf([commit], question)
    return members[0]
  }
}

function entryOf({ commit, id, address }: Member, tags: readonly Tag[]): HistoryEntry {
  const { sha, at, author, subject, message } = commit
  const from = movesOf(message).get(id)
  const isShown = (tag: Tag) =>
    tag.sha === sha && (tag.name.startsWith(`${labelSpace(id)}/`) || isFolderWide(tag))
  return {
    id: `${sha}.${markOf(id)}`,
    scope: id,
    at,
    by: author,
    subject,
    labels: tags.filter(isShown).map(({ name, message: said }) => said || name),
    ...(from !== undefined && { moved: { from, to: address } }),
  }
}

/** One commit is an entry of several scopes, each of which knows it by an id of its own. */
const markOf = (scope: string) => fingerprint(['entry', scope])

function commitOf(scope: string, entry: string): string | undefined {
  const { sha, mark } =
    /^(?<sha>[A-Za-z0-9][A-Za-z0-9-]{0,63})\.(?<mark>[a-z0-9]+)$/.exec(entry)?.groups ?? {}
  // An id that doesn't match the pattern leaves `mark` undefined, which equals no fingerprint, so
  // it ends like the id of another scope.
  return mark === markOf(scope) ? sha : undefined
}

function cursorOf(after: string): Cursor | undefined {
  const parts = /^(?<tip>[A-Za-z0-9][A-Za-z0-9-]{0,63}):(?<index>\d{1,9}):(?<member>\d{1,4})$/.exec(
    after,
  )?.groups
  // For example, `abc:3:0` gives the tip `abc`, index 3 and member 0.
  return parts && { tip: parts.tip!, index: Number(parts.index), member: Number(parts.member) }
}

const labelSpace = (scope: string) => (isLabelSpace(scope) ? scope : `f-${fingerprint(['labels', scope])}`)
const isFolderWide = ({ name }: Tag) => !isSpacedLabel(name)

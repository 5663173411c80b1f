/*
 * Decides whether a commit changed one given record, with the cheapest evidence first. Changed
 * paths rule out most of the work, then the blobs in the log may settle it for elements and
 * relations, and only then are the scope's files, rows or whole states compared with those at the
 * first parent. The table of files per kind feeds both the path filter of the log and the check
 * here, so the two agree on where a record can be. `prepare` should hear of commits before
 * `touches` does, so that model rows are already remembered.
 */
import { recordsChanged, SCOPE_RECORD } from '#renderer/model/differences/recordsChanged.ts'
import type { RecordReference } from '#renderer/model/kinds/recordReference.ts'
import { isWithinScope, scopeFilePath } from '#renderer/model/kinds/scopePaths.ts'
import { fromArrays } from '#renderer/model/kinds/workingModel.ts'
import { same } from '#renderer/model/lists/sameData.ts'
import type { ScopeState } from '#renderer/model/repositories/repositories.ts'
import { emptyContent } from '#renderer/model/scopes/scopeContent.ts'
import { stableJson } from '#shared/files/stableJson.ts'

import {
  ASSIGNMENTS_FILE,
  CAUSES_SUBFOLDER,
  CHECK_MARKS_FILE,
  CITATIONS_FOLDER,
  COMMENTS_FOLDER,
  DECISIONS_FOLDER,
  descriptionPath,
  DIAGRAMS_FOLDER,
  EVALUATIONS_FOLDER,
  EXPERIMENTS_SUBFOLDER,
  IMAGES_FOLDER,
  isDirectlyIn,
  isPrinciplePath,
  MODEL_FILE,
  OBSERVATIONS_FOLDER,
  PRINCIPLE_GROUPS_FILE,
  PRINCIPLES_FOLDER,
  RESPONSIBILITIES_FILE,
  ROLES_FILE,
  RULES_FILE,
  SCOPE_FILE,
  SOLUTIONS_SUBFOLDER,
  TRANSITIONS_FOLDER,
  UNIT_TYPES_FILE,
} from '../../folderFormat/layout.ts'
import { modelRowFrom } from '../../folderFormat/modelFile.ts'
import { sameRecord } from '../../history/sameRecord.ts'
import { type Commit, type FolderGit, isUnder } from '../git/folderGit.ts'
import { Lru } from '../handles/recentlyUsed.ts'
import { eachText } from './budgetedTexts.ts'
import { insideOf, type OwnFiles, type PastScopes } from './pastScopes.ts'
import type { Member, Question } from './scopeCommits.ts'

/** The files and folders of a scope that can hold records of a kind. */
const KIND_PATHS: ReadonlyMap<string, readonly string[]> = new Map(
  Object.entries({
    diagram: [DIAGRAMS_FOLDER, SCOPE_FILE],
    decision: [DECISIONS_FOLDER],
    transition: [TRANSITIONS_FOLDER],
    observation: [OBSERVATIONS_FOLDER],
    cause: [`${OBSERVATIONS_FOLDER}/${CAUSES_SUBFOLDER}`],
    solution: [`${OBSERVATIONS_FOLDER}/${SOLUTIONS_SUBFOLDER}`],
    experiment: [`${OBSERVATIONS_FOLDER}/${EXPERIMENTS_SUBFOLDER}`],
    unitType: [UNIT_TYPES_FILE],
    role: [ROLES_FILE],
    responsibility: [RESPONSIBILITIES_FILE],
    operatingRule: [RULES_FILE],
    assignment: [ASSIGNMENTS_FILE],
    checkMark: [CHECK_MARKS_FILE],
    comment: [COMMENTS_FOLDER],
    principle: [PRINCIPLES_FOLDER],
    citation: [CITATIONS_FOLDER],
    evaluation: [EVALUATIONS_FOLDER],
    image: [SCOPE_FILE, IMAGES_FOLDER],
    scope: [SCOPE_FILE, MODEL_FILE, PRINCIPLE_GROUPS_FILE],
  }),
)

/** Of these kinds not every file below the folders counts. */
const COULD_HOLD: ReadonlyMap<string, (path: string) => boolean> = new Map([
  ['observation', (path: string) => isDirectlyIn(OBSERVATIONS_FOLDER, path)],
  ['principle', isPrinciplePath],
])

/** The lists of the model file. An element or relation is found there by its row alone. */
const ROW_LISTS = new Map([
  ['element', 'elements'],
  ['relation', 'relations'],
] as const)

/**
 * Has to match the values of `ROW_LISTS`, which `listOf` casts to this type.
 */
type RowList = 'elements' | 'relations'

const ROWS = 4096

/** Where a commit must have changed something to have changed the record. */
export function pathsOf(record: RecordReference, address: string): string[] {
  return filesOf(record).map((path) => scopeFilePath(address, path))
}

function filesOf({ kind, id }: RecordReference): readonly string[] {
  // A kind missing from the table has no files, so no commit counts as touching it.
  if (kind !== 'element' && kind !== 'relation') return KIND_PATHS.get(kind) ?? []
  return [MODEL_FILE, ...ownFileOf({ kind, id })]
}

/** The file that holds nothing but this record. */
function ownFileOf({ kind, id }: RecordReference): string[] {
  // Only elements can have a page of their own. A relation has its row and nothing else.
  const page = kind === 'element' ? descriptionPath(id) : undefined
  return page === undefined ? [] : [page]
}

function couldHold(record: RecordReference, path: string): boolean {
  const isIn = filesOf(record).some((each) => isUnder(each, path))
  // Kinds without a test of their own accept every file under their paths.
  return isIn && (COULD_HOLD.get(record.kind)?.(path) ?? true)
}

/** Tells which commits changed one record. */
export class RecordHistory {
  readonly #git: FolderGit
  readonly #past: PastScopes
  /** The record's row in one version of a model, by blob, list and id; nothing where that version has none. */
  readonly #rows = new Lru<string, string | undefined>(ROWS)

  constructor(git: FolderGit, past: PastScopes) {
    this.#git = git
    this.#past = past
  }

  /** Reads all versions of the model that the commits bring, at once. */
  async prepare(commits: readonly Commit[], { kind, id }: RecordReference): Promise<void> {
    // Other kinds are compared by state, so there are no rows to read ahead for them.
    const list = listOf(kind)
    if (!list) return
    const versions = commits.flatMap(({ blobs = {} }) =>
      Object.entries(blobs).flatMap(([path, pair]) =>
        path === MODEL_FILE || path.endsWith(`/${MODEL_FILE}`) ? pair : [],
      ),
    )
    // The result is dropped on purpose: what matters is that `#rows` is filled in one go, not with
    // a read for each commit.
    await this.#readRows(versions, list, id)
  }

  async touches(
    { commit, id, address }: Member,
    record: RecordReference,
    question: Question,
  ): Promise<boolean> {
    const inside = commit.changed
      .filter((path) => isWithinScope(path, address))
      .map((path) => insideOf(address, path))
    // Needs only the paths from the log, so most commits that don't matter end here without a read
    // from git.
    if (!inside.some((path) => couldHold(record, path))) return false

    // Holds only if the member was found with this same question.
    const asked = question.asked.find((scope) => scope.id === id)!
    const list = listOf(record.kind)
    // A scope that has had one address needs no search for where it was before, so the log's blobs
    // may be enough.
    if (list && asked.held.length === 1) {
      const told = await this.#toldByLog(commit, address, record, list)
      if (told !== undefined) return told
    }

    // A merge is compared with its first parent alone.
    const [parent] = commit.parents
    const before = parent === undefined ? undefined : await this.#past.placeAt(parent, asked, question)
    const now = { sha: commit.sha, address }
    const is = await this.#past.ownFiles(now)
    // With no parent, or where the scope wasn't there yet, the earlier side is empty and every
    // file counts as new.
    const was: OwnFiles = before ? await this.#past.ownFiles(before) : new Map()
    // Both sides' paths are taken, so a deleted file counts: it has a blob before and none now.
    const changed = [...new Set([...is.keys(), ...was.keys()])].filter(
      (path) => couldHold(record, path) && is.get(path) !== was.get(path),
    )
    if (changed.length === 0) return false
    // This file holds nothing else, so any change to it is a change of the record.
    if (ownFileOf(record).some((path) => changed.includes(path))) return true
    // The model file holds many rows, so a changed blob alone doesn't show that this one changed.
    if (list) return this.#rowsDiffer([was.get(MODEL_FILE), is.get(MODEL_FILE)], list, record.id)

    const withPictures = record.kind === 'image'
    const state = await this.#past.stateOf(now, id, withPictures)
    // Where the scope can't be opened at this commit, no change is claimed.
    if (!state) return false
    const earlier = before && (await this.#past.stateOf(before, id, withPictures))
    return recordsBetween(earlier, state).some((each) => sameRecord(each, record))
  }

  /** What the changed blobs tell of a scope that never moved; nothing where its header changed too. */
  async #toldByLog(
    { blobs, parents }: Commit,
    address: string,
    record: RecordReference,
    list: RowList,
  ): Promise<boolean | undefined> {
    // Without blobs or a parent there is no pair to compare, so the longer way has to decide.
    if (!blobs || parents.length === 0) return undefined
    const pairOf = (path: string) => {
      const file = scopeFilePath(address, path)
      // Plain property access could also find inherited names such as `constructor`.
      return Object.hasOwn(blobs, file) ? blobs[file] : undefined
    }
    if (pairOf(SCOPE_FILE)) return undefined
    if (ownFileOf(record).some(pairOf)) return true
    const versions = pairOf(MODEL_FILE)
    // A model file that isn't among the blobs didn't change, and neither did the row.
    return versions ? this.#rowsDiffer(versions, list, record.id) : false
  }

  async #rowsDiffer(versions: readonly (string | undefined)[], list: RowList, id: string): Promise<boolean> {
    const read = await this.#readRows(versions, list, id)
    // The versions come as before and after. A missing blob finds no row, so a row that was added
    // or removed differs from undefined, while one missing on both sides is no change.
    const [was, is] = versions.map((blob) => read.get(blob ?? ''))
    return was !== is
  }

  async #readRows(
    versions: readonly (string | undefined)[],
    list: RowList,
    id: string,
  ): Promise<ReadonlyMap<string, string | undefined>> {
    const keyOf = (blob: string) => [blob, list, id].join('\0')
    const rows = new Map<string, string | undefined>()
    const unread = new Set<string>()
    for (const blob of versions) {
      if (!blob) continue
      // Asks `has`, since undefined is remembered for a version without the row and needn't be
      // read again.
      if (this.#rows.has(keyOf(blob))) rows.set(blob, this.#rows.get(keyOf(blob)))
      else unread.add(blob)
    }
    await eachText(this.#git, unread, (blob, text) => {
      const row = text === undefined ? undefined : modelRowFrom(text, list, id)
      // Rows are kept as text, so two versions can be compared with `!==`.
      rows.set(blob, row && stableJson(row))
      this.#rows.set(keyOf(blob), rows.get(blob))
    })
    return rows
  }
}

const listOf = (kind: string): RowList | undefined => (ROW_LISTS as ReadonlyMap<string, RowList>).get(kind)

/** The records in which two states of a scope differ; at its first entry, all that it holds. */
function recordsBetween(before: ScopeState | undefined, after: ScopeState): RecordReference[] {
  // Without an earlier state the comparison is with an empty model, so every record of the first
  // state comes out.
  const records = recordsChanged(fromArrays(before?.model ?? emptyContent('').model), fromArrays(after.model))
  const [was, is] = [before?.images ?? [], after.images].map(
    (images) => new Map(images.map((image) => [image.name, image])),
  ) as [Map<string, object>, Map<string, object>]
  // Names from both sides are compared, so added, removed and altered pictures are all found.
  const pictures = [...new Set([...is.keys(), ...was.keys()])].filter(
    (name) => !same(is.get(name), was.get(name)),
  )
  return [
    ...records,
    ...pictures.map((name) => ({ kind: 'image', id: name })),
    ...(before && same(ownWords(before), ownWords(after)) ? [] : [SCOPE_RECORD]),
  ]
}

/** What a scope says of itself beside its model. What type of unit it is counts as a change elsewhere. */
const ownWords = ({ kind, client, links, relevantTo, activeDiagramId, logoLibrary }: ScopeState) => [
  kind,
  client,
  links,
  relevantTo,
  activeDiagramId,
  logoLibrary,
]

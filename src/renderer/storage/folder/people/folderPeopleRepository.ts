/*
 * Keeps the register of people in one file, which is read anew for each question and written whole
 * when something changes. Questions go through `#held`, which also remembers what the revision
 * contained, so that `since` can compare against it later. Changes go through `changeFile`, which
 * refuses a file it must not replace and skips a write without effect. A revision is a fingerprint
 * of the text, so an edit made by another program gives a new one as well.
 */
import type { RegisterEntry } from '#renderer/model/people/registerEntry.ts'
import { changePeople, type Minting, type PeopleChange } from '#renderer/model/repositories/changePeople.ts'
import type { CarriedPeople } from '#renderer/model/repositories/interchange.ts'
import type { PeopleChanges, PeopleListing } from '#renderer/model/repositories/peopleRepository.ts'
import type { Refused } from '#renderer/model/repositories/repositories.ts'
import { isRefused } from '#renderer/model/repositories/scopeWork.ts'
import { fingerprint } from '#shared/files/fingerprint.ts'
import { PEOPLE_PATH } from '#shared/files/settingsFolder.ts'
import { stableJson } from '#shared/files/stableJson.ts'
import { ShellError } from '#shared/words/shellError.ts'

import { peopleFileText, type PeopleRead, readPeopleFile } from '../../folderFormat/peopleFile.ts'
import { type PeopleApplied, PeopleRegister } from '../../kept/peopleRegister.ts'
import { type DirectoryHandleLike, freshly } from '../handles/directoryHandle.ts'
import { textAt, writeAt } from '../handles/folderFiles.ts'
import { Lru } from '../handles/recentlyUsed.ts'
import type { FolderScopes } from '../scopes/folderScopes.ts'

interface Listed {
  readonly text: string | undefined
  readonly revision: string
  readonly register: Required<PeopleRead>
  /** A later version wrote the file, or nobody can read it: it is not written over. */
  readonly isUnwritable: boolean
}

/** What a revision held, as text, so that changes since can be told. */
interface Remembered {
  /**
   * Each person as stable JSON by id, so that comparing two strings tells whether anything about
   * them changed.
   */
  readonly people: ReadonlyMap<string, string>
  readonly distinct: string
}

/**
 * Bounds the memory that `since` draws on. For a revision that has dropped out it answers
 * undefined, just as for one never seen.
 */
const REVISIONS = 32

/** The register of people beside the scopes of a folder. It stays out of the history, which never forgets. */
export class FolderPeopleRepository extends PeopleRegister {
  readonly id = 'folder'
  readonly #tree: FolderScopes
  readonly #minting: Minting
  readonly #past = new Lru<string, Remembered>(REVISIONS)

  constructor(tree: FolderScopes, minting: Minting = {}) {
    super()
    this.#tree = tree
    this.#minting = minting
  }

  async list(): Promise<PeopleListing> {
    const { revision, register } = await this.#held()
    return { revision, ...register }
  }

  async read(id: string): Promise<RegisterEntry | undefined> {
    return (await this.list()).people.find((entry) => entry.id === id)
  }

  async since(revision: string): Promise<PeopleChanges | undefined> {
    // Looked up before `list()`, which puts the current revision into the same bounded store and
    // might push this one out.
    const then = this.#past.get(revision)
    if (!then) return undefined
    const { revision: now, people, distinct } = await this.list()
    const ids = new Set(people.map(({ id }) => id))
    // Somebody new counts as changed, since the old revision has no text for that id. If it held a
    // and b, and now there are an edited a and a new c, then `changed` is a and c, and `removed`
    // is b. The distinct pairs are left out when they are the same as before.
    return {
      revision: now,
      changed: people.filter((entry) => then.people.get(entry.id) !== stableJson(entry)),
      removed: [...then.people.keys()].filter((id) => !ids.has(id)),
      ...(then.distinct !== stableJson(distinct) && { distinct }),
    }
  }

  protected apply(change: PeopleChange): Promise<PeopleApplied | Refused> {
    // The register is read, changed and written as a whole. Two changes that overlapped would
    // start from the same text, and the later write would drop what the earlier one added.
    return this.#tree.serial(async () => {
      const answer = await changeFile(this.#tree.root, change, this.#minting)
      // Read back after the write, so that the revision belongs to the text on disk and is
      // remembered for a later `since`. A refusal wrote nothing and passes through as it is.
      return isRefused(answer) ? answer : { ...answer, revision: (await this.#held()).revision }
    })
  }

  async #held(): Promise<Listed> {
    const listed = await readRegister(this.#tree.root)
    const { people, distinct } = listed.register
    this.#past.set(listed.revision, {
      people: new Map(people.map((entry) => [entry.id, stableJson(entry)])),
      distinct: stableJson(distinct),
    })
    return listed
  }
}

/** Brings people into a folder that nobody has opened. */
export async function bringPeopleIntoFolder(
  root: DirectoryHandleLike,
  { people = [], removed = [], distinct = [] }: CarriedPeople,
): Promise<void> {
  // Distinct pairs alone do not lead to a write: there must be a person to bring or a removal to
  // carry over.
  if (people.length + removed.length === 0) return
  await changeFile(root, { kind: 'bringIn', people, removed, distinct }, {})
}

/** What changes nothing is not written, so that the file keeps its bytes. */
async function changeFile(root: DirectoryHandleLike, change: PeopleChange, minting: Minting) {
  const { text: before, register, isUnwritable } = await readRegister(freshly(root))
  // Thrown before the change is worked out, so nothing is written over a register that this
  // version cannot write faithfully.
  if (isUnwritable) throw new ShellError('people.unwritable')
  const { people, removed, distinct } = register
  const answer = changePeople(people, change, minting, new Set(removed), distinct)
  if (isRefused(answer)) return answer

  const isMoved = [answer.changed, answer.removed, answer.tombstones].some((ids) => ids.length > 0)
  if (isMoved || answer.distinctChanged) {
    // Earlier removals are written again together with the new ones. Without them, somebody
    // removed long ago could be brought back by `bringIn`.
    const text = peopleFileText(answer.people, [...removed, ...answer.tombstones], answer.distinct, before)
    await writeAt(root, PEOPLE_PATH, text)
  }
  return answer
}

async function readRegister(root: DirectoryHandleLike): Promise<Listed> {
  const text = await textAt(root, PEOPLE_PATH)
  const file = readPeopleFile(text)
  // An absent file counts as an empty register that may be written. An unwritable one still hands
  // over whatever people could be read, so listing does not throw.
  const { people, removed = [], distinct = [] } = file.kind === 'absent' ? { people: [] } : file
  // A missing file and an empty one get the same revision, as both are fingerprinted as an empty
  // text.
  return {
    text,
    revision: fingerprint(['people', text ?? '']),
    register: { people, removed, distinct },
    isUnwritable: file.kind === 'unwritable',
  }
}

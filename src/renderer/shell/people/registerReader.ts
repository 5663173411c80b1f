import { type NamesPolicy, policyOf, UNREAD_POLICY } from '#renderer/model/repositories/namesPolicy.ts'
import type { PeopleListing } from '#renderer/model/repositories/peopleRepository.ts'
import type { Repositories, Settings } from '#renderer/model/repositories/repositories.ts'
import { recordOf } from '#shared/files/jsonRecord.ts'

import type { SourcePeople } from '../sources/providerParts.ts'

export interface RegisterRead extends Pick<PeopleListing, 'distinct' | 'people'> {
  readonly policy: NamesPolicy
  /** Why the policy could not be read. */
  readonly policyFailure?: unknown
  /** The entry that the person using the app says is theirs. */
  readonly me?: string | undefined
}

type Register = Pick<Repositories, 'people' | 'settings'>

/** What the settings of a person say of their own entry, in the words that a machine keeps beside a folder. */
export const whoIAm = (id?: string): Settings => ({
  people: id === undefined ? null : { me: id },
  [EARLIER_ME]: null,
})

/** Where a browser kept it before. */
const EARLIER_ME = 'me'

export async function readRegister(
  { people: register, settings }: Register,
  source: SourcePeople | undefined,
): Promise<RegisterRead> {
  const [{ people, distinct }, policy, person] = await Promise.all([
    register.list(),
    settings.read({ of: 'organisation' }).then(
      (organisation) => ({ policy: policyOf(organisation) }),
      (policyFailure: unknown) => ({ policy: UNREAD_POLICY, policyFailure }),
    ),
    settings.read({ of: 'person' }),
  ])
  const said = recordOf(person['people']).me ?? person[EARLIER_ME]
  const me = source?.me ? source.me() : typeof said === 'string' ? said : undefined
  return { people, distinct, ...policy, me }
}

interface Told {
  read(read: RegisterRead): void
  failed(cause: unknown): void
}

/** Colleagues who bring in many people add one after the other: these are read together. */
const ALL_CAME_MS = 1000

/** Reads the register as often as it is asked, and never lets an older reading take the place of a newer one. */
export class RegisterReader {
  #started = 0
  #landed = 0
  #isClosed = false
  #underWay = 0
  #coming: ReturnType<typeof setTimeout> | undefined
  readonly #read: () => Promise<RegisterRead>
  readonly #told: Told

  constructor(read: () => Promise<RegisterRead>, told: Told) {
    this.#read = read
    this.#told = told
  }

  /** Ends when this reading has, well or not. */
  async read(): Promise<void> {
    this.#started += 1
    const turn = this.#started
    try {
      const read = await this.#read()
      if (this.#isClosed || turn < this.#landed) return
      this.#landed = turn
      this.#told.read(read)
    } catch (cause) {
      if (!this.#isClosed) this.#told.failed(cause)
    }
  }

  /** The source says that the register changed. */
  announced(): void {
    clearTimeout(this.#coming)
    if (this.#underWay === 0) this.#coming = setTimeout(() => void this.read(), ALL_CAME_MS)
  }

  /** However often the source announces what this work does, it is read once, at its end. */
  async readAfter(work: () => Promise<void>): Promise<void> {
    this.#underWay += 1
    try {
      await work()
    } finally {
      this.#underWay -= 1
      await this.read()
    }
  }

  close(): void {
    this.#isClosed = true
    clearTimeout(this.#coming)
  }
}

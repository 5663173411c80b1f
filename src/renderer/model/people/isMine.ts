import { asNamed, type Canonical } from '../kinds/holders.ts'
import type { Observation } from '../kinds/observation.ts'
import { isPicked } from '../kinds/personReference.ts'
import { fold } from '../lists/searchStems.ts'
import { type Register, type RegisterEntry, resolvePerson } from './registerEntry.ts'
import { shownEntry, type Showing } from './shownPerson.ts'

/** By what records may name whoever uses the app. */
export interface Mine {
  readonly account: string | undefined
  readonly person: string | undefined
  readonly canonical: Canonical
  /** Each as its words. */
  readonly names: readonly (readonly string[])[]
}

interface Me {
  readonly account?: { readonly id: string; readonly name?: string } | undefined
  /** The id that the person chose for themselves in the register. */
  readonly me?: string | undefined
}

export function mineOf({ account, me }: Me, register?: Register, showing: Showing = {}): Mine {
  const entry = register && me !== undefined ? resolvePerson(me, register) : undefined
  const names = showing.withhold ? [] : [account?.name, nameOfEntry(entry, showing)]
  return {
    account: account?.id,
    person: register ? entry?.id : me,
    canonical: register ? (id) => resolvePerson(id, register)?.id ?? id : asNamed,
    names: names.map(nameWords).filter((words) => words !== undefined),
  }
}

function nameOfEntry(entry: RegisterEntry | undefined, showing?: Showing): string | undefined {
  const shown = entry && shownEntry(entry, showing)
  return shown?.as === 'name' || shown?.as === 'left' ? shown.name : undefined
}

/** The words of a name; nothing for a single one, which may be anybody's. */
function nameWords(name = ''): readonly string[] | undefined {
  const parts = name.split(/[\s,;]+/).filter((part) => /[\p{L}\p{N}]/u.test(part))
  return parts.length < 2 ? undefined : wordsOf(name)
}

const wordsOf = (text: string): readonly string[] =>
  fold(text)
    .split(/[^\p{L}\p{M}\p{N}]+/u)
    .filter(Boolean)

function namesMe(text: string, names: Mine['names']): boolean {
  const words = new Set(wordsOf(text))
  return names.some((name) => name.every((word) => words.has(word)))
}

/** Whether whoever uses the app recorded something or reported it. */
export function isMine({ recordedBy, by }: Pick<Observation, 'by' | 'recordedBy'>, mine: Mine): boolean {
  const isMe = (id: string) => mine.person !== undefined && mine.canonical(id) === mine.person
  if (recordedBy) {
    const { account, person, name = '' } = recordedBy
    if (mine.account !== undefined && account === mine.account) return true
    if (person === undefined ? namesMe(name, mine.names) : isMe(person)) return true
  }
  if (by === undefined) return false
  return isPicked(by) ? isMe(by.person) : namesMe(by, mine.names)
}

/** What to say beside the filter for one's own records; nothing where it has found some. */
export function mineCaption({ account, person }: Mine, isAnyMine: boolean) {
  if (account === undefined && person === undefined) return 'nobody'
  if (isAnyMine) return undefined
  return person === undefined ? 'noEntry' : 'counts'
}

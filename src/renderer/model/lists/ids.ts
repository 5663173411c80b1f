import { fold } from './searchStems.ts'

/** The lists whose records are named by readable ids; these must not meet. */
type StoredLists = {
  readonly [list in 'elements' | 'relations' | 'diagrams']?: readonly { readonly id: string }[]
}

/** Hands out ids that no record holds or ever held while the policy lives. */
export type IdPolicy = {
  element(name: string | undefined): string
  connection(): string
  /** Keeps every id in use now from being handed out, also once its record is gone. */
  refresh(): void
}

/** A name as an id or a part of a path: a to z, 0 to 9 and "-". */
export function slug(name = '', whenEmpty = 'element'): string {
  // Ids of old files are made anew each time, so "ß" stays what it always was in them.
  const key = fold(name.replace(/ß/giu, '-'))
    .replace(/[^a-z0-9]+/g, '-')
    .replace(/^-|-$/g, '')
  return key || whenEmpty
}

/** Many keys are folders on disk, where no system takes more than 255 letters, and some few for a whole path. */
const LONGEST_NAME = 100

export const keyFor = (name: string | undefined) => slug(name?.slice(0, LONGEST_NAME))

/** The slug of a name, numbered until it is free, and taken from then on. */
export function claimKey(name: string | undefined, taken: Set<string>): string {
  const wanted = keyFor(name)
  let key = wanted
  for (let number = 2; taken.has(key); number += 1) key = `${wanted}-${number}`
  taken.add(key)
  return key
}

export function idsIn({ elements = [], relations = [], diagrams = [] }: StoredLists): string[] {
  return [...elements, ...relations, ...diagrams].map(({ id }) => id)
}

export function idPolicy(idsInUse: () => Iterable<string>, now: () => number = Date.now): IdPolicy {
  const handedOut = new Set<string>()
  let sequence = 0

  return {
    element(name) {
      // Only ids that begin alike can be in the way: a large paste asks for hundreds of ids in a large scope.
      const wanted = keyFor(name)
      for (const id of idsInUse()) if (id.startsWith(wanted)) handedOut.add(id)
      return claimKey(name, handedOut)
    },
    connection() {
      let id: string
      do {
        sequence += 1
        id = `c#${sequence}-${now().toString(36)}`
      } while (handedOut.has(id) || [...idsInUse()].includes(id))
      handedOut.add(id)
      return id
    },
    refresh() {
      for (const id of idsInUse()) handedOut.add(id)
    },
  }
}

import { createContext, use } from 'react'

import type { RegisterEntry } from '#renderer/model/people/registerEntry.ts'
import type { Saying } from '#renderer/records/people/useSaying.ts'

/** What the page asks a person about. One question stands at a time. */
export type PeopleQuestion =
  | { readonly kind: 'add'; readonly name?: string }
  | { readonly kind: 'import' }
  | {
      readonly kind: 'correct' | 'forget' | 'hold' | 'leave' | 'mergePick' | 'remove' | 'takeBack'
      readonly person: RegisterEntry
    }
  /** The one is offered as the entry that stays. */
  | { readonly kind: 'merge'; readonly one: RegisterEntry; readonly other: RegisterEntry }

interface PeoplePageParts {
  /** On which roles are read. */
  readonly day: string
  readonly saying: Saying
  ask(question: PeopleQuestion | undefined): void
  /** Reads a person over the list. */
  open(id: string): void
}

export const PeoplePageContext = createContext<PeoplePageParts | undefined>(undefined)

export function usePeoplePage(): PeoplePageParts {
  const page = use(PeoplePageContext)
  if (!page) throw new Error('this part of the screen stands on the page of people')
  return page
}

import type { PersonBack, PersonLeft } from '#renderer/model/repositories/leavePerson.ts'
import type { NamesPolicy } from '#renderer/model/repositories/namesPolicy.ts'
import type {
  NewPerson,
  PeopleListing,
  PersonWritten,
} from '#renderer/model/repositories/peopleRepository.ts'
import type { Refused } from '#renderer/model/repositories/repositories.ts'
import type { Place } from '#shared/places/place.ts'
import type { Screen } from '#shared/places/screen.ts'
import type { Translate } from '#shared/words/interpolate.ts'

import type { ScopesView } from '../scopes/scopesView.ts'
import type { AgentTree } from './agentTree.ts'
import type { Driving } from './driving.ts'

/** The window that an agent works in, whatever scope is open. */
export interface AgentShell {
  readonly tree: AgentTree
  /** Absent where the source keeps no register. */
  readonly people?: AgentPeople
  /** Absent where the tree cannot be changed from here. */
  readonly scopes?: ScopesView
  readonly translate: Translate
  /** Whether the person has yet to say where work is kept: nobody would find what is written before. */
  sourceNeeded(): boolean
  /** False while the place where work is kept is out of reach. */
  connected?(): boolean
  /** The name of the connected agent. */
  client(): string | undefined
  readonly driving: Driving
  screen(): Screen
  /** Moves the app as the person would; answers whether the screen showed the place in time. */
  open(place: Place): Promise<boolean>
  /** Whether the person is writing: something on screen that is not saved yet, or in a field at this moment. */
  draft(): boolean
  /** What stands in the field in which the person is typing at this moment. */
  textUnderCursor(): string | undefined
}

/** The register of people, with what the organisation lets agents see of it. */
export interface AgentPeople {
  read(): Promise<Pick<PeopleListing, 'distinct' | 'people'> & { readonly policy: NamesPolicy }>
  add(person: NewPerson): Promise<PersonWritten | Refused>
  /** Ends all that the person holds, in every scope. */
  leave(id: string, on: string): Promise<PersonLeft | Refused>
  takeBackLeaving(id: string): Promise<PersonBack | Refused>
  readOnly(): boolean
  today(): string
  /** What the source says of an account that a record names. */
  recorder?(account: string): { readonly person?: string; readonly name?: string } | undefined
}

import type { PeopleAction } from '#renderer/model/people/peopleAction.ts'
import type { Repositories } from '#renderer/model/repositories/repositories.ts'
import type { HeldSteps } from '#renderer/model/scopes/heldSteps.ts'

import type { PreferencesStore } from '../preferences/preferences.ts'
import type { ScopeSession } from './scopeSession.ts'

/** Which place keeps the work that is open. */
export interface SourceDescriptor {
  /** The kind of its provider. */
  readonly provider: string
  /** Empty where the place has no name. */
  readonly name: string
  /** Which place of that kind. */
  readonly key: string
  /** Who is signed in there: others may use the same browser after them. */
  readonly account?: string
  /** Nothing is stored beyond this page. */
  readonly transient?: boolean
}

/** What an opened source brings to the page. */
export interface ProviderParts {
  readonly repositories: Repositories
  /** Without it, preferences stay where they were. */
  readonly preferences?: PreferencesStore
  readonly source: SourceDescriptor
  /** The provider's own state, handed to its own parts of the screens alone. */
  readonly own?: unknown
  readonly historyNoteKey?: string
  /** Whether a snapshot can be recorded now, where that may change while the place is open. */
  historyKept?(): Promise<boolean>
  /** Why the work cannot be read for a copy now, said to the person. */
  copyRefused?(): string | undefined
  readonly changes?: SourceChanges
  /** How long after its last change the open scope is written. */
  readonly writeAfterMs?: number
  readonly heldSteps?: HeldSteps
  /** Text keys in place of the provider's. */
  readonly sayings?: SourceSayings
  /** Answers, once the place itself has answered, what the page goes on with. */
  settled?(): Promise<ProviderParts>
  /** The opening for coming back to a place that closes when another is opened. */
  again?(): unknown
  readonly sourceStatus?: StatusOfWork
  /** Tells whenever what the provider answers has moved. */
  onSourceWork?(listener: () => void): () => void
  /** This place's own sentence for work it did not keep. */
  sourceFailure?(cause: unknown): string | undefined
  onScopeSession?(session: ScopeSession): () => void
  /** Every change travels as it is made, so the page writes no steps itself. */
  readonly publishesSteps?: true
  /** Whether the person can change nothing here. Like their rights in a scope this may change at any time. */
  readsOnly?(): boolean
  readOnlyAt?(scope: string): boolean
  readonly opensAt?: { readonly scope: string; readonly view?: string }
  /** Where a link to a place of this source starts. */
  shareAddress?(): string | undefined
  /** Where the drawing editor is served. */
  drawingOrigin?(): string | undefined
  readonly people?: SourcePeople
  readonly comments?: { mayComment(scope: string): boolean; mayModerate(scope: string): boolean }
  readonly attachments?: SourceAttachments
  /** The text key that says why an older server cannot keep this part of a record. */
  cannotKeep?(part: string): string | undefined
  /** A colour as hexadecimal text. */
  readonly accent?: string
}

/** Tells when somebody else has changed a scope, or with `wholeTree` when anybody has changed anything in the tree. */
export type SourceChanges = (address: string, changed: () => void, wholeTree?: boolean) => () => void

/** How the open scope's work stands, as the source that carries it says. */
export type StatusOfWork = (work: {
  readonly status: SaveStatus
  readonly editedWhileSaving: boolean
}) => SaveStatus

export type SaveStatus = 'no-file' | 'clean' | 'dirty' | 'saving' | 'external-changed' | 'conflict'

export interface SourceSayings {
  /** Says where work is stored. */
  readonly describeKey?: string
  readonly labelKey?: string
  readonly whereKey?: string
  readonly removeKey?: string
  readonly riskKey?: string
  readonly unreadableKey?: string
  readonly keepFailedKey?: string
  readonly refusedWordKey?: string
}

/** What a place that keeps its own register of people says of it. */
export interface SourcePeople {
  readonly appliesPolicy?: true
  me?(): string | undefined
  account?(): string | undefined
  readonly managingRight?: true
  may?(action: PeopleAction, person?: string): boolean
  withheld?(person: string): boolean
  held?(person: string): boolean
  linked?(person: string): boolean
  recorder?(account: string): { readonly person?: string; readonly name?: string } | undefined
  changes?(listener: () => void): () => void
}

/** Files that documents point at. */
export interface SourceAttachments {
  readonly maxBytes: number
  add(file: File, scope: string): Promise<string | { readonly refused: string }>
  href(id: string): string
}

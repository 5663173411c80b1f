import type { DocumentGateway } from '#renderer/host/documentGateway.ts'
import type { OpenIntoPrompts } from '#renderer/kit/prompts/useOpenIntoPrompt.tsx'
import type { AskPassword } from '#renderer/kit/prompts/usePasswordPrompt.tsx'
import type { UnderWay } from '#renderer/kit/prompts/useUnderWay.tsx'
import type {
  BringInOptions,
  BroughtIn,
  CarriedScope,
  CarriedWorkingFile,
  CarryOptions,
  Interchange,
  OpenedWorkingFile,
} from '#renderer/model/repositories/interchange.ts'
import type { Translate } from '#shared/words/interpolate.ts'

import type { Notify } from '../notices/useToasts.ts'
import type { ChosenDestination } from '../sources/sourceProvider.ts'

/** What every screen that saves and opens working files is handed. */
export interface WorkingFileSeams {
  readonly documents: DocumentGateway
  readonly interchange: Interchange & { readonly accepts: string }
  readonly askPassword: AskPassword
  readonly landing: OpenIntoPrompts
  readonly underWay: UnderWay
  /** Absent where no other place can be chosen. */
  readonly chooseDestination?: (() => Promise<ChosenDestination | undefined>) | undefined
  /** Why no copy can be made now, said to the person. */
  copyRefused?(): string | undefined
  onCopySaved?(): void
  /** A person can go back to what a file has replaced. */
  keepsHistory(): Promise<boolean>
}

/** How the outcome is told. */
export interface Telling {
  readonly notify: Notify
  readonly s: Translate
}

/** Makes a copy of the whole organisation, with these scopes as they stand on the screen. */
export type CarryTree = (
  held?: readonly CarriedScope[],
  choice?: Pick<CarryOptions, 'withoutNames'>,
) => Promise<CarriedWorkingFile>

/** Lands an opened file in the organisation. */
export type AdoptScopes = (opened: OpenedWorkingFile, options?: BringInOptions) => Promise<BroughtIn>

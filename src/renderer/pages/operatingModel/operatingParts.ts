import { createContext, use } from 'react'

import type { Command } from '#renderer/model/commands/command.ts'
import type { SaidLine, Slot } from '#renderer/model/kinds/reportingLine.ts'
import type { UnitType } from '#renderer/model/kinds/unitType.ts'
import type { Model } from '#renderer/model/kinds/workingModel.ts'
import type { LandInScopes } from '#renderer/shell/writing/useLandInScopes.ts'

import type { NewRecord } from './edits/newRecords.ts'
import type { OrganisationFacts } from './facts/organisationFacts.ts'
import type { MatrixView } from './matrix/matrixView.ts'
import type { OperatingItem, OperatingModel } from './operatingModel.ts'
import type { LibraryStep } from './useLibraryStep.ts'

/** What every tab and reader of the page works with. */
export interface OperatingParts {
  readonly model: OperatingModel
  /** It is changed only at the organisation, by who may change that. */
  readonly readOnly: boolean
  readonly facts: OrganisationFacts
  readonly libraries: LibraryStep
  /** Answers whether the change stands; a refusal the person has then been told. */
  write(command: Command | undefined): boolean
  /** Changes a record of another scope, as it stands there when it is written; a refusal the person is told. */
  writeIn(scope: string, change: (model: Model) => readonly Command[]): void
  /** Moves people between roles, in all scopes at once. */
  readonly landInScopes: LandInScopes
  /** Adds a record, and opens it for its name. */
  add(record: NewRecord): void
  /** Why reporting lines may not become so, in words. */
  refuseLine(change: LineChange): string | undefined

  readonly picked: OperatingItem | undefined
  /** Reads a record on the tab that is up, or none. */
  select(id: string | undefined): void
  /** Reads a record wherever it is shown. */
  open(id: string): void
  /** Asks, and then takes the record out. */
  askRemove(item: OperatingItem): void
  /** A request to give a record its name; a new number asks again. */
  readonly naming: { readonly id: string; readonly request: number; readonly isNew?: true } | undefined
  askName(id: string): void
  /** What of the matrix of responsibilities is shown. */
  readonly matrixView: MatrixView
  setMatrixView(view: MatrixView): void
}

/** The lines that somebody would say. `said` are those of the record that changes. */
export type LineChange =
  | { readonly on: 'role'; readonly roleId: string; readonly said: readonly SaidLine[] }
  | {
      readonly on: 'slot'
      readonly type: UnitType
      /** All slots of the type as they would be. */
      readonly slots: readonly Slot[]
      readonly roleId: string
      readonly said: readonly SaidLine[]
    }

export const OperatingContext = createContext<OperatingParts | undefined>(undefined)

export function useOperating(): OperatingParts {
  const parts = use(OperatingContext)
  if (!parts) throw new Error('no operating model is around this part of the screen')
  return parts
}

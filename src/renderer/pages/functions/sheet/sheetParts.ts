import { createContext, type RefObject, use } from 'react'

import type { AspectScale } from '#renderer/model/kinds/aspectScales.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'
import type { LaidOutSheet } from '#renderer/model/sheets/readSheet.ts'
import type { ScopeOnDay } from '#renderer/model/sheets/scopeOnDay.ts'

import type { ClaimsAnswer } from '../answers/sheetClaims.ts'
import type { DomainsAnswer } from '../answers/sheetDomains.ts'
import type { ResponsibleAnswer } from '../answers/sheetResponsible.ts'
import type { PosterHandle, SheetReading } from '../poster/posterTypes.ts'
import type { SheetAuthor } from '../start/author.ts'
import type { PosterActions } from '../writes/posterActions.ts'
import type { SheetActions } from '../writes/sheetActions.ts'
import type { SheetPageInputs } from './sheetPageInputs.ts'
import type { SheetFinder } from './state/useFinder.ts'
import type { SheetSelection } from './state/usePageSelection.ts'
import type { useRail } from './state/useRail.ts'
import type { SheetPlace } from './state/useSheetPlace.ts'

/** An open sheet with all that its page knows and does; made on every drawing of the page. */
export interface SheetParts extends SheetPageInputs {
  /** The person may change the scope. */
  readonly writable: boolean
  readonly actions: SheetActions
  readonly poster: PosterActions
  /** The same until something other than a view changes. */
  readonly records: StoredModel
  readonly on: ScopeOnDay
  readonly place: SheetPlace
  readonly laidOut: LaidOutSheet
  /** The same until something in it changes. */
  readonly reading: SheetReading
  nameOfScope(path: string): string
  /** Whether an element goes, in whichever scope it is kept. */
  retiring(id: string): boolean
  readonly scales: readonly AspectScale[]
  readonly responsible: ResponsibleAnswer
  readonly domains: DomainsAnswer
  /** Absent at the organisation, which has no scope above it. */
  readonly claims: ClaimsAnswer | undefined
  readonly selection: SheetSelection
  readonly rail: ReturnType<typeof useRail>
  readonly finder: SheetFinder
  /** The one value of the lens that is looked at. */
  readonly only: string | undefined
  setOnly(value: string | undefined): void
  /** Absent while nothing may be changed: the person may only read, or looks at another day. */
  readonly author: SheetAuthor | undefined
  /** Selects something and brings it into view, on the poster too. */
  bringOn(id: string): void
  /** What was just brought into view. */
  readonly locatedId: string | undefined
  readonly dialog: SheetDialog | undefined
  /** Closes it when nothing is given. */
  openDialog(dialog?: SheetDialog): void
  /** Filled while the poster is up. */
  readonly posterHandle: RefObject<PosterHandle | null>
}

/** What is asked over the sheet. An element is asked for its icon. */
export type SheetDialog =
  | 'freePicture'
  | 'lane'
  | 'namesPicture'
  | 'paper'
  | 'settings'
  | { readonly iconOf: string }

export const SheetContext = createContext<SheetParts | undefined>(undefined)

/** For the parts of a sheet's page. */
export function useSheetParts(): SheetParts {
  const parts = use(SheetContext)
  if (!parts) throw new Error('no sheet is open around this part of the screen')
  return parts
}

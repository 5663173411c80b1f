import { createContext, use } from 'react'

import type { AspectScale } from '#renderer/model/kinds/aspectScales.ts'
import type { SheetCell, StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import type { Element } from '#renderer/model/kinds/element.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'
import type { ScopeOnDay } from '#renderer/model/sheets/scopeOnDay.ts'

import type { DomainsAnswer } from '../answers/sheetDomains.ts'
import type { ResponsibleAnswer } from '../answers/sheetResponsible.ts'
import type { ElementOwner, UnitRemoval } from '../sheet/sheetPageInputs.ts'
import type { SheetActions } from '../writes/sheetActions.ts'

/** An element beside a sheet or a map, with what its page knows of it. */
export interface Inspected {
  readonly element: Element
  readonly records: StoredModel
  readonly on: ScopeOnDay
  readonly day: string
  readonly readOnly: boolean
  readonly actions: SheetActions
  readonly responsible: ResponsibleAnswer
  readonly domains: DomainsAnswer
  readonly scales: readonly AspectScale[]
  /** Present where another scope defines it. */
  readonly owner: ElementOwner | undefined
  nameOf(id: string): string
  nameOfScope(path: string): string
  select(id: string | undefined): void
  /** What is asked before units of this scope are deleted. */
  unitRemoval?(id: string): UnitRemoval | undefined
  /** Only beside a sheet. */
  readonly sheet?: StoredDiagram
  /** Only beside a poster that may be changed. */
  readonly onPoster?: OnPoster | undefined
}

/** What a poster shows of the element. */
export interface OnPoster {
  readonly labelled: boolean
  /** Only for what can say who answers for it: a tile or a grouping. */
  readonly onLabel: ((on: boolean) => void) | undefined
  readonly cell: SheetCell | undefined
  /** Only for a tile. */
  readonly onCell: ((cell: Omit<SheetCell, 'id'> | undefined) => void) | undefined
  onChooseIcon(): void
}

export const InspectedContext = createContext<Inspected | undefined>(undefined)

export function useInspected(): Inspected {
  const inspected = use(InspectedContext)
  if (!inspected) throw new Error('no element is inspected around this')
  return inspected
}

/** Whether only the scope that defines the element says this of it. */
export function isOwned({ owner }: Pick<Inspected, 'owner'>, field: keyof Element): boolean {
  return owner?.fields.includes(field) ?? false
}

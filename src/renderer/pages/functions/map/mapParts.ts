import { createContext, use } from 'react'

import type { BoardSettings } from '#renderer/model/boards/boardSettings.ts'
import type { Patch } from '#renderer/model/commands/recordChanges.ts'
import type { DiagramDefinition, StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'

import type { SheetPageInputs } from '../sheet/sheetPageInputs.ts'
import type { useLens } from '../sheet/state/useLens.ts'
import type { SheetActions } from '../writes/sheetActions.ts'
import type { useMapDay } from './useMapDay.ts'
import type { useMapRows } from './useMapRows.ts'

type Shared = 'asked' | 'more' | 'onHandle' | 'onShown' | 'ownerOf' | 'unitRemoval'

/** What the screen of the open scope hands the page of a map. All else the page asks of the shell and the session. */
export interface MapPageInputs extends Pick<SheetPageInputs, Shared> {
  readonly map: StoredDiagram
  /** Shows the same functions on a sheet, which may have to be made; absent where that cannot be. */
  readonly onSheet: ((tab: 'names' | 'poster') => void) | undefined
  /** Absent for those who may only read. */
  readonly onNewMap: (() => void) | undefined
}

export interface MapPick {
  readonly kind: 'application' | 'function'
  readonly id: string
}

/** An open map with all that its page knows and does; made on every drawing of the page. */
export interface MapParts extends MapPageInputs, ReturnType<typeof useLens> {
  /** The person may change the scope. */
  readonly writable: boolean
  readonly actions: SheetActions
  /** The same until something other than a view changes. */
  readonly records: StoredModel
  readonly time: ReturnType<typeof useMapDay>
  readonly functions: ReturnType<typeof useMapRows>
  /** All maps of the scope. */
  readonly maps: readonly StoredDiagram[]
  /** Changes what the map draws, and its day. */
  updateMap(patch: Patch<Pick<DiagramDefinition, 'areas' | 'asOf'>>): void
  /** Changes what the title block of its picture says. */
  settle(patch: Patch<BoardSettings>): void
  readonly picked: MapPick | undefined
  pick(picked: MapPick | undefined): void
  /** Picks a function, and brings it into view. */
  bringOn(id: string): void
  readonly locatedId: string | undefined
  /** The person may change what covers functions: they may write, and look at no other day. */
  readonly mayChange: boolean
  /** Links a function to an application, or no longer. */
  toggle(functionId: string, applicationId: string): void
}

export const MapContext = createContext<MapParts | undefined>(undefined)

/** For the parts of a map's page. */
export function useMapParts(): MapParts {
  const parts = use(MapContext)
  if (!parts) throw new Error('no map is open around this part of the screen')
  return parts
}

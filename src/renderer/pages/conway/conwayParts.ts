import { createContext, use } from 'react'

import type { SelectRequest } from '#renderer/kit/pages/useSelectRequest.ts'
import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import type { UnitViews } from '#renderer/model/treeIndex/unitViewsHere.ts'
import type { PageHandle } from '#renderer/records/views/pageHandle.ts'

import type { ConwayActions } from './actions/useConwayActions.tsx'
import type { Chosen } from './chosenOnMap.ts'
import type { ConwayReading } from './useConwayReading.ts'

/** What only the screen of the open scope knows of its map. */
export interface ConwayPageInputs {
  /** As it is shown: its day is the one looked at. */
  readonly view: StoredDiagram
  readonly readOnly: boolean
  /** The element selected in the scope. */
  readonly selectedId?: string | undefined
  onSelect(elementId?: string): void
  /** An element to go to, wherever it is kept. */
  readonly asked: SelectRequest | undefined
  /** It has been gone to, and is not to be again when the map is opened anew. */
  onAnswered(): void
  /** Where the page puts its controls; nothing until that place is there. */
  readonly pageBar: HTMLElement | null
  /** Lends agents a way to a picture. */
  onHandle(handle: PageHandle | undefined): void
  /** Shows a unit on another view. */
  onGoTo(unitId: string, at: { readonly view: string }): void
}

/** What the grid, the lines and the readers ask of the map around them. */
export interface ConwayParts extends ConwayReading {
  readonly here: UnitViews
  readonly day: string
  /** The columns stand for units of a type, with the owners under them. */
  readonly isGrouped: boolean
  /** The units in which the person works, with those above. */
  readonly you: ReadonlySet<string>
  readonly chosen: Chosen
  /** Under this key the window remembers what is unfolded beside the map. */
  readonly remember: string
  /** Absent where the map is only read. */
  readonly actions: ConwayActions | undefined
  /** Whether an element may be changed from here, in whichever scope it is kept. */
  mayChange(elementId: string): boolean
  /** What an end of a pair is called; nobody has a name too. */
  nameOf(unitId?: string): string
  choosePair(a?: string, b?: string): void
  /** Chooses a unit or an application, and without one nothing. */
  choose(elementId?: string): void
  /** Shows an element where it can be read and changed: the map has only a part of it. */
  onOpen(elementId: string): void
}

export const ConwayContext = createContext<ConwayParts | undefined>(undefined)

export function useConway(): ConwayParts {
  const parts = use(ConwayContext)
  if (!parts) throw new Error('no Conway map is around this part of the screen')
  return parts
}

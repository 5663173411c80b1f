import { createContext, type ReactNode, use } from 'react'

import type { Point } from '#renderer/geometry/rectangles.ts'
import type { MenuEntry } from '#renderer/kit/surfaces/menuEntries.ts'
import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import type { TechnologyLandscape } from '#renderer/model/technology/landscape.ts'
import type { PageHandle } from '#renderer/records/views/pageHandle.ts'

import type { LandscapeShowing } from './chain/useLandscapeShowing.ts'
import type { Colouring } from './lens/useColouring.tsx'
import type { LandscapeWrites } from './writing/useLandscapeWrites.ts'

export type TechnologyKind = 'platform' | 'platformService'

/** A platform or service that another scope keeps. */
interface TechnologyElsewhere {
  readonly id: string
  readonly name: string
  readonly kind: TechnologyKind
  /** A platform that is a place, such as a data centre. */
  readonly place?: boolean
  /** The name of its scope. */
  readonly where: string
}

/** What the screen of the open scope hands the page. All else the page asks of the shell and the session. */
export interface LandscapeInputs {
  /** As it is shown, also on another day than its own. */
  readonly view: StoredDiagram
  readonly readOnly: boolean
  readonly selectedId: string | undefined
  /** A card to bring forward; with its record, where a field of that is asked for. */
  readonly asked:
    | { readonly id: string; readonly nonce: number; readonly field?: string | undefined }
    | undefined
  /** It has been brought forward, and is not to be again when the landscape is opened anew. */
  onAnswered(): void
  onSelect(elementId?: string): void
  /** The inspector of what is selected; nothing while that is nothing. */
  readonly record: ReactNode
  readonly elsewhere: readonly TechnologyElsewhere[]
  onAdd(seed: NewTechnology): void
  /** Brings what another scope keeps into this one. */
  onBring(elementId: string): void
  /** Absent for those who may not. */
  readonly onDelete: ((elementId: string) => void) | undefined
  onDay(day?: string): void
  readonly onHandle: (handle: PageHandle | undefined) => void
  readonly more: readonly MenuEntry[]
}

interface NewTechnology {
  readonly kind: TechnologyKind
  readonly name?: string
  readonly parentId?: string
}

/** Where the person is asked what to add, and below what. */
export interface AskedTechnology extends Pick<NewTechnology, 'kind' | 'parentId'> {
  readonly at: Point
}

/** An open landscape with all that its page knows and does; made on every drawing of the page. */
export interface LandscapeParts extends LandscapeInputs {
  /** With all its cards, in the groups of the scopes. */
  readonly landscape: TechnologyLandscape
  readonly showing: LandscapeShowing
  readonly colouring: Colouring
  readonly writing: LandscapeWrites
  /** The open scope holds the element itself. */
  isHeld(elementId: string): boolean
  /** Picks a card, or lets go of it. */
  choose(key?: string): void
  /** What a press on a card does: it picks the card, or says that an application uses it. */
  press(key: string): void
  /** What its inspector says stands in place of the reader. */
  readonly recordUp: boolean
  showRecord(up: boolean): void
  /** It stays so whatever is picked next. */
  readonly readerFolded: boolean
  foldReader(folded: boolean): void
  readonly adding: AskedTechnology | undefined
  /** Absent for those who may only read. */
  readonly ask: ((asked?: AskedTechnology) => void) | undefined
}

export const LandscapeContext = createContext<LandscapeParts | undefined>(undefined)

/** For the parts of a landscape's page. */
export function useLandscape(): LandscapeParts {
  const parts = use(LandscapeContext)
  if (!parts) throw new Error('no technology landscape is open around this part of the screen')
  return parts
}

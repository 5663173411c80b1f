import type { Point, Rect } from '#renderer/geometry/rectangles.ts'
import type { SheetCell } from '#renderer/model/kinds/diagram.ts'
import type { Element } from '#renderer/model/kinds/element.ts'
import type { PosterLayout } from '#renderer/model/sheets/poster/posterPlaces.ts'
import type { TileSize } from '#renderer/model/sheets/poster/posterSizes.ts'
import type { ScopeOnDay } from '#renderer/model/sheets/scopeOnDay.ts'

import type { DomainsAnswer } from '../answers/sheetDomains.ts'
import type { WhoReading } from '../answers/whoReading.ts'
import type { LensValue, SheetLens } from '../lenses/lensValue.ts'

/** What the sheet's page asks of the poster while it is up. */
export interface PosterHandle {
  /** Brings an element or a free item into view, near enough to read it. */
  bringOn(id: string): void
  /** Gives the keyboard to the press of an element. */
  focus(id: string): void
  /** The whole drawn poster in its own size; nothing before it is drawn. */
  page(): { readonly node: HTMLElement; readonly width: number; readonly height: number } | undefined
  /** Says what happened, for people who do not see it as well. */
  say(words: string): void
  /** Points out blocks for a moment. */
  flash(ids: readonly string[]): void
  /** The point in the middle of what is seen. */
  centre(): Point
}

/** A sheet as its reader looks at it. It stays the same record until something in it changes. */
export interface SheetReading {
  /** Absent for none. */
  readonly lens?: SheetLens
  readonly day: string
  valueOf(element: Element): LensValue | undefined
  readonly on: Pick<ScopeOnDay, 'coverage' | 'coveredParts' | 'ownCoverage'>
  nameOf(id: string): string
  readonly who?: WhoReading
  /** The name of the scope that defines a function which was taken up from there. */
  ownerLabel(id: string): string | undefined
  readonly domains?: Pick<DomainsAnswer, 'applicationsIn' | 'known' | 'name'>
}

/** What every block of a poster is drawn by. */
export interface PosterDrawing extends SheetReading {
  readonly tile: TileSize
  /** Where tiles were put by hand, by function. */
  readonly cells: ReadonlyMap<string, SheetCell>
  /** The functions whose tiles say who answers for them. */
  readonly labels: ReadonlySet<string>
  /** Only while the poster is designed. */
  readonly design?: PosterDesign
}

/** What can be added and changed on the blocks of a poster while it is designed. */
export interface PosterDesign {
  /** The units that stay among the stakeholders. */
  readonly keptOnRail: ReadonlySet<string>
  /** Something was pressed, or nothing. Answers whether that was all, and it is not to be selected as well. */
  onPress(id: string | undefined, adding: boolean): boolean
  addUnder(functionId: string, kind: 'capability' | 'grouping'): void
  /** In the common lane without an actor. */
  addStep(phaseId: string, actorId?: string): void
  addPhase(journeyId: string): void
  addLane(): void
  addStakeholder(groupId: string): void
  addGroup(): void
  chooseIcon(elementId: string): void
  /** What anything on the poster is called. */
  nameOf(id: string): string
  /** Puts blocks and free items at new places. Answers whether they stand there. */
  place(layout: PosterLayout, moved: ReadonlyMap<string, Rect>): boolean
  /** Puts a tile into a cell of its list. */
  cell(id: string, cell: Pick<SheetCell, 'col' | 'row'>): boolean
  /** Why a function cannot come under another; nothing where it can. */
  refusal(functionId: string, targetId: string): string | undefined
  moveTile(functionId: string, targetId: string): boolean
  /** Picks exactly these tiles. */
  pickTiles(ids: readonly string[]): void
  /** Offers teams or applications for a tile, or for all that are picked with it. */
  pickAt(kind: PickKind, tile: HTMLElement): void
  /** Without words a note goes. */
  writeNote(itemId: string, text: string): void
  takeOff(itemId: string): void
}

export type PickKind = 'application' | 'team'

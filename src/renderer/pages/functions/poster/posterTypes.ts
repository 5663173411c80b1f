import type { Point } from '#renderer/geometry/rectangles.ts'
import type { SheetCell } from '#renderer/model/kinds/diagram.ts'
import type { Element } from '#renderer/model/kinds/element.ts'
import type { TileSize } from '#renderer/model/sheets/poster/posterSizes.ts'

import type { AnsweringUnit } from '../answers/sheetResponsible.ts'
import type { LensValue } from '../lenses/lensValue.ts'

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

/** What every block of a poster is drawn by. */
export interface PosterDrawing {
  /** Absent for none. */
  readonly lens?: string
  valueOf(element: Element): LensValue | undefined
  factsOf(functionId: string): TileFacts | undefined
  readonly who?: WhoReading
  /** The name of the scope that defines a function which was taken up from there. */
  ownerLabel(id: string): string | undefined
  domainName(path: string): string
  domainKnown(path: string): boolean
  readonly day: string
  readonly tile: TileSize
  /** Where tiles were put by hand, by function. */
  readonly cells: ReadonlyMap<string, SheetCell>
  /** The functions whose tiles say who answers for them. */
  readonly labels: ReadonlySet<string>
  /** Only while the poster is designed. */
  readonly design?: PosterDesign
}

/** What is written on the tile of a function, each a text of names. */
export interface TileFacts {
  readonly apps: string
  readonly unit: string
  /** The applications of the domain to which it was handed. */
  readonly via: string
  /** Who answers for it, where the tile says so. */
  readonly label?: {
    readonly first: string
    /** How many more there are. */
    readonly more: number
    readonly all: string
    readonly kind: 'units' | 'others' | 'nobody'
  }
}

/** Who answers for the functions on the day that the poster is read. */
export interface WhoReading {
  /** Those who are no units, while the lens asks for them. */
  of(functionId: string): readonly { readonly id: string; readonly name: string; readonly outside: boolean }[]
  units(functionId: string): readonly HoldingUnit[]
  anybody(functionId: string): boolean
}

export interface HoldingUnit extends AnsweringUnit {
  readonly id: string
  /** It does not serve the scope of the function. */
  readonly outside: boolean
}

/** A place to which the label of a unit leads. */
export interface UnitTarget {
  readonly key: string
  readonly label: string
  readonly note?: string
  go(): void
}

/** What can be added and changed on the blocks of a poster while it is designed. */
export interface PosterDesign {
  /** The units that stay among the stakeholders. */
  readonly keptOnRail: ReadonlySet<string>
  addUnder(functionId: string, kind: 'capability' | 'grouping'): void
  /** In the common lane without an actor. */
  addStep(phaseId: string, actorId?: string): void
  addPhase(journeyId: string): void
  addLane(): void
  addStakeholder(groupId: string): void
  addGroup(): void
  chooseIcon(elementId: string): void
}

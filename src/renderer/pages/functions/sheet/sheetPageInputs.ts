import type { ReactNode } from 'react'

import type { Rect } from '#renderer/geometry/rectangles.ts'
import type { PrintedDocument } from '#renderer/host/documentGateway.ts'
import type { MenuEntry } from '#renderer/kit/surfaces/menuEntries.ts'
import type { Command } from '#renderer/model/commands/command.ts'
import type { Patch } from '#renderer/model/commands/recordChanges.ts'
import type {
  DiagramDefinition,
  PosterItem,
  SheetCell,
  StoredDiagram,
} from '#renderer/model/kinds/diagram.ts'
import type { Element } from '#renderer/model/kinds/element.ts'
import type { PosterLayout } from '#renderer/model/sheets/poster/posterPlaces.ts'
import type { PageHandle } from '#renderer/records/views/pageHandle.ts'

/** What the screen of the open scope hands the page of a sheet. All else the page asks of the shell and the session. */
export interface SheetPageInputs {
  readonly sheet: StoredDiagram
  /** The person may change the scope. */
  readonly writable: boolean
  readonly actions: SheetActions
  readonly poster: PosterActions
  /** Who defines an element of another scope; nothing for one of this scope. */
  ownerOf(id: string): ElementOwner | undefined
  /** What is asked before a unit of this scope is deleted. */
  unitRemoval?(id: string): UnitRemoval | undefined
  /** What can be done to the view itself, for the end of the menu in the bar. */
  readonly more: readonly MenuEntry[]
  /** An element that somebody asks to see; `onShown` is told once it was taken. */
  readonly asked: string | undefined
  onShown(): void
  /** Hears what the page lends to agents, for as long as it is up. */
  onHandle(handle: PageHandle | undefined): void
  /** Hands a picture to the person, and says how that went; `where` names the asker in the log. */
  savePicture(name: string, png: Uint8Array, where: string): Promise<void>
  /** Prints the page that is laid out for it, and says how that went. */
  printPoster(page: PrintedDocument): Promise<void>
  readonly onOpenDocumentation?: ((id: string) => void) | undefined
  /** Shows what covers the functions. */
  readonly onCoverage?: (() => void) | undefined
}

export interface ElementOwner {
  /** The name of the scope that defines it. */
  readonly label: string
  /** What only that scope writes. */
  readonly fields: readonly (keyof Element)[]
  readonly onOpen?: (() => void) | undefined
}

/** The choice that comes before a unit is deleted, since others may lie in it. */
export interface UnitRemoval {
  readonly initial: string
  render(choice: string, onChoice: (choice: string) => void, onDone: () => void): ReactNode
  /** Makes the changes that the choice brings in every scope, together with those given for this one. */
  run(choice: string, here: readonly Command[]): void
}

/** What people change in functions, journeys and stakeholders; each call is one step of undo. */
export interface SheetActions {
  updateElement(id: string, patch: Patch<Element>, coalesce?: string): boolean
  /** Names or places what was just made, which is undone together with making it. */
  updateNew(id: string, patch: Patch<Element>): boolean
  moveElement(id: string, by: number): void
  updateSheet(patch: Patch<DiagramDefinition>): void
  /** What is made answers its id, unless it was refused. */
  addElement(seed: NewElement): string | undefined
  addJourney(names: { readonly journey: string; readonly phase: string }): string | undefined
  addArea(name: string): string | undefined
  addLane(lane: LaneRequest): string | undefined
  /** With `via` somebody else lands the commands, together with what goes in other scopes. */
  removeElement(id: string, via?: (commands: readonly Command[]) => void): void
  /** Answers whether anything was to be written, and has landed. */
  setCoverage(link: CoverageLink): boolean
}

export interface NewElement extends Pick<Element, 'lane' | 'parentId'> {
  readonly kind: 'actor' | 'function' | 'step'
  readonly name: string
}

/** An actor who takes a first step in a journey. */
export interface LaneRequest {
  readonly actorId?: string
  /** Of somebody new. */
  readonly name?: string
  readonly outside?: boolean
  readonly phaseId: string
  readonly stepName: string
}

interface CoverageLink {
  readonly type: 'assigned' | 'supports'
  readonly sourceId: string
  readonly functionId: string
  readonly on: boolean
  /** Links of other days then count for nothing. */
  readonly day?: string
}

/** What people lay out and say on a poster; each call is one step of undo. */
interface PosterActions {
  /** Puts blocks and free items at new places. The first block that is moved takes all others into theirs. */
  place(layout: PosterLayout, moved: ReadonlyMap<string, Rect>): boolean
  /** Takes back every place that was chosen by hand. */
  firstLayout(): void
  resetTiles(): void
  /** Puts a tile into a cell, or back into the flow, and may free the tile that is in its way. */
  cell(id: string, cell: Pick<SheetCell, 'col' | 'row'> | undefined, freeing?: string): boolean
  /** Has a team, which may be new, answer for functions or steps. Answers its id, unless that was refused. */
  team(
    ids: readonly string[],
    team: { readonly id: string } | { readonly name: string },
    day?: string,
  ): string | undefined
  /** Says on the tile of a function who answers for it, or no longer. */
  showLabel(functionId: string, on: boolean): void
  cover(functionIds: readonly string[], applicationId: string, day?: string): boolean
  /** Hands functions to a scope below. */
  hand(functionIds: readonly string[], scope: string): boolean
  /** Answers the id of the new item, unless it was refused. */
  addItem(item: Omit<PosterItem, 'id'>, place: Rect): string | undefined
  updateItem(id: string, patch: Patch<PosterItem>): void
  removeItem(id: string): void
  undo(): void
  redo(): void
}

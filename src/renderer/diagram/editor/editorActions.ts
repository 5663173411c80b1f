import type { ResizableZone, Zone } from '#renderer/geometry/boardLimits.ts'
import type { SidesPatch } from '#renderer/geometry/lineRoutes.ts'
import type { Point, Rect, Size } from '#renderer/geometry/rectangles.ts'
import type { FixedSides } from '#renderer/geometry/sides.ts'
import type { CardSeed } from '#renderer/model/boards/seedPlacement.ts'
import type { Command, StepFields } from '#renderer/model/commands/command.ts'
import type { Patch } from '#renderer/model/commands/recordChanges.ts'
import type { BoardGroup, RouteRow, StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import type { Element } from '#renderer/model/kinds/element.ts'
import type { ElementKind } from '#renderer/model/kinds/elementKinds.ts'
import type { Placement } from '#renderer/model/kinds/placements.ts'
import type { Relation } from '#renderer/model/kinds/relation.ts'

import type { BoardSelection } from '../edits/boardSelection.ts'
import type { TidyResult } from '../routing/tidyResult.ts'

/**
 * Every change that a person makes on a board. Each call is one undo step, reads the model as the call before it
 * left it, and does nothing where its board or its records are gone or the board is read-only.
 */
export interface EditorActions {
  addElement(seed: ElementSeed): void
  /** Answers whether the change landed. */
  updateElement(id: string, patch: Patch<Element>, coalesce?: string): boolean
  updateElements(ids: readonly string[], patch: Patch<Element>, coalesce?: string): void
  changeElementKind(id: string, kind: ElementKind): void
  /** Who gave the element another name last. */
  renamedBy(id: string): string | undefined

  movePlacements(moves: readonly CardMove[], coalesce?: string): void
  setPlacements(placements: readonly Placement[]): void
  resizePlacement(elementId: string, rect: Rect): void
  /** Takes cards off the board; their elements stay in the model. */
  removeFromDiagram(elementIds: string | readonly string[]): void

  /** Answers the id of the line that was drawn. */
  connect(sourceId: string, targetId: string, sides?: FixedSides): string | undefined
  reconnect(id: string, ends: LineEnds, sides?: FixedSides): void
  updateConnection(id: string, patch: Patch<Relation>, coalesce?: string): void
  updateConnections(ids: readonly string[], patch: Patch<Relation>, coalesce?: string): void
  /** Lets a line run the other way. */
  turnConnection(id: string): void
  deleteConnection(id: string): void
  landInterface(interfaceId: string, containerId: string): void
  moveLanding(relationId: string, containerId: string): void
  removeLanding(relationId: string): void
  /** The line stays, and no longer refines an interface. */
  detachLanding(relationId: string): void

  setHostedOn(elementId: string, platformId?: string, standIn?: Element): void
  setUses(
    elementId: string,
    targetIds: readonly string[],
    standIns?: readonly Element[],
  ): { readonly refused: readonly string[] }
  setRealises(platformId: string, serviceIds: readonly string[]): void
  setMaintainedBy(elementId: string, actorId?: string): void

  setEdgeRoute(relationId: string, waypoints: readonly Point[]): void
  /** Without a position the label finds its own place again. A line that is led only on the screen keeps its way there. */
  setEdgeLabelPosition(relationId: string, position?: Point, shown?: RouteRow): void
  setRouteSource(relationId: string, source: 'auto' | 'manual', shown?: RouteRow): void
  /** Answers the token of its step, when it made one. */
  setRouteSides(relationId: string, sides: SidesPatch): string | undefined
  resetEdgeRoute(relationId: string): string | undefined

  addDomainGroup(group: BoardGroup, box: Rect, memberIds?: readonly string[]): void
  setDomainGroup(elementId: string, groupId?: string): void
  setDomainGroups(elementIds: readonly string[], groupId?: string): void
  /** Makes the group where the board has none of that name. */
  fileUnderGroupNamed(elementIds: readonly string[], name?: string): void
  setDomainGroupBox(groupId: string, box: Rect): void
  setDomainGroupColor(groupId: string, color?: string, coalesce?: string): void
  /** Takes its cards along. */
  moveDomainGroup(groupId: string, dx: number, dy: number): void
  renameDomainGroup(groupId: string, name: string): void
  removeDomainGroup(groupId: string): void

  pasteClipboard(payload: ClipboardPayload, offset: Point): void
  /** With `via` the commands are handed over instead of sent, for whoever asks the person first. */
  deleteSelection(asked: BoardSelection, via?: SendCommands): void
  deleteFromModel(elementId: string, via?: SendCommands): void

  setZoneSize(zone: ResizableZone, size: number): void
  setCanvasSize(size: Size): void
  setAsOf(day?: string): void
  /** Of the open board, unless another is named. */
  setAutoRoute(on: boolean, diagramId?: string): void
  setShowDeployment(on: boolean): void
  setColourBy(by?: string): void

  /** To be called before a layout or a routing that answers later. */
  beginRun(): LayoutRun
  /** Answers the token that is current after it. */
  applyTidyResult(run: LayoutRun, result: TidyResult, amend?: string, meta?: RunFields): string
}

export type SendCommands = (commands: readonly Command[]) => void

/** What a layout says of its step. */
export interface RunFields extends StepFields {
  /** Nobody asked for it. */
  readonly unattended?: true
  /** Once it is aborted, the layout is not written any more. */
  readonly signal?: AbortSignal
}

export interface ElementSeed
  extends CardSeed, Pick<Element, 'accentColor' | 'iconKey' | 'iconSize' | 'parentId' | 'shapeVariant'> {
  readonly kind: ElementKind
  readonly name?: string
  /** Drawn lines that the new card keeps clear of. */
  readonly clearOf?: readonly (readonly Point[])[]
  /** The element from which a line is drawn to the new one. */
  readonly connectFrom?: string
}

/** On a landscape board the band and the group are those in which the card now lies. */
export interface CardMove extends Point {
  readonly id: string
  readonly zone?: Zone
  readonly group?: string
}

export type LineEnds = Pick<Relation, 'sourceId' | 'targetId'>

/** Copied cards with the lines between them. It never leaves the page. */
export interface ClipboardPayload {
  readonly elements: readonly Element[]
  readonly relations: readonly Relation[]
  readonly placements: readonly Placement[]
}

/** The board as it stood when a layout began: its answer is written there, and only while nothing was undone. */
interface LayoutRun {
  readonly board?: StoredDiagram
  readonly turns: number
}

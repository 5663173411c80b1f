import type { RefObject } from 'react'

import type { AlignAxis, DistributeAxis } from '#renderer/geometry/alignment.ts'
import type { Zone } from '#renderer/geometry/boardLimits.ts'
import type { SidesPatch } from '#renderer/geometry/lineRoutes.ts'
import type { Point, Rect } from '#renderer/geometry/rectangles.ts'
import type { FixedSides, Side } from '#renderer/geometry/sides.ts'
import type { Platform } from '#renderer/kit/keys/chords.ts'
import type { BoardGroup, DiagramKind, Member, StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import type { Element } from '#renderer/model/kinds/element.ts'
import type { ElementKind } from '#renderer/model/kinds/elementKinds.ts'
import type { LifecyclePhase } from '#renderer/model/kinds/lifecycle.ts'
import type { Relation } from '#renderer/model/kinds/relation.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'
import type { Translate } from '#shared/words/interpolate.ts'
import type { Language } from '#shared/words/languages.ts'

import type { CardLanding } from '../canvas/boardCanvasInputs.ts'
import type { BoardSelection } from '../editor/boardSelection.ts'
import type { ClipboardPayload, EditorActions } from '../editor/editorActions.ts'
import type { CanvasMenuTarget } from './canvasMenuContext.ts'

/** One row of a menu of the board. */
export interface CanvasMenuItem {
  readonly id: string
  readonly label: string
  /** The id of what it does. */
  readonly action?: string
  readonly args?: MenuArgs
  readonly shortcut?: string
  /** A logo's key. */
  readonly icon?: string
  readonly checked?: boolean
  readonly disabled?: boolean
  readonly disabledReason?: string
  readonly danger?: boolean
  readonly divider?: boolean
  readonly children?: readonly CanvasMenuItem[]
}

/** What an item says of its action. What is absent means that there is to be none, or that it is automatic. */
export interface MenuArgs {
  readonly lifecycle?: LifecyclePhase
  readonly zone?: Zone
  readonly group?: string
  readonly newKind?: ElementKind
  readonly kind?: ElementKind
  readonly attachEnd?: 'source' | 'target'
  readonly attachSide?: Side
  readonly routing?: NonNullable<Relation['routing']>
  readonly direction?: 'one-way' | 'reverse' | 'two-way'
  readonly containerId?: string
  readonly alignAxis?: AlignAxis
  readonly distributeAxis?: DistributeAxis
  readonly diagramId?: string
}

/** An open menu. */
export interface CanvasMenuState {
  readonly target: CanvasMenuTarget
  readonly screen: Point
  /** The same point on the board: there things are pasted and added. */
  readonly flowPosition: Point
  readonly byPointer?: boolean
}

/** What the menu of a target is made from; what does not concern the target is absent. */
export interface CanvasMenuFacts {
  readonly readOnly: boolean
  readonly platform: Platform
  readonly language: Language
  readonly t: Translate
  readonly diagramKind: DiagramKind
  readonly groups?: readonly BoardGroup[]
  readonly clipboardHasContent?: boolean
  readonly allowedKinds?: readonly ElementKind[]
  readonly showGrid?: boolean
  readonly snapToGrid?: boolean
  readonly canTidy?: boolean
  readonly canRouteConnections?: boolean
  readonly canRouteConnectionsAll?: boolean
  readonly canTidyGroup?: boolean
  readonly canAddExisting?: boolean
  readonly layoutBusy?: boolean
  readonly element?: ElementFacts
  readonly connection?: ConnectionFacts
  readonly selection?: SelectionFacts
  readonly tab?: TabFacts
}

interface SelectionFacts {
  readonly elementCount: number
  readonly landscapeCount: number
  /** How many of them this scope defines. */
  readonly ownCount: number
}

/** What may be done to the view of a tab. */
export interface TabFacts {
  readonly canRename: boolean
  readonly canConfigure: boolean
  readonly canDuplicate: boolean
  readonly canDelete: boolean
  readonly canHistory: boolean
  /** The container boards that are reached from it. */
  readonly containers: readonly { readonly id: string; readonly name: string }[]
}

export interface ElementFacts
  extends Pick<Element, 'iconKey' | 'kind' | 'lifecycle'>, Pick<Member, 'group' | 'zone'> {
  readonly hasContainerDiagram: boolean
  /** Another scope defines it. */
  readonly standIn: boolean
  /** The board is about this very application. */
  readonly isBoundaryApplication: boolean
  readonly changeableKinds: readonly ElementKind[]
  /** The text key of why it can become no other kind. */
  readonly kindChangeRefusal?: string
}

export interface ConnectionFacts extends Pick<Relation, 'routing'>, FixedSides {
  readonly isBidirectional: boolean
  readonly waypointCount: number
  readonly hasLabelPosition: boolean
  readonly route: 'auto' | 'manual' | 'none'
  /** The containers at which the line may land. */
  readonly landsOn?: readonly { readonly id: string; readonly name: string }[]
  readonly isLanding?: boolean
  readonly landedOn?: string
  /** The text key of why its ends cannot change places. */
  readonly turnRefusal?: string
}

/** What the board does for a menu. */
export interface CanvasMenuHost {
  readonly model: StoredModel
  readonly diagram: StoredDiagram
  readonly actions: EditorActions
  readonly selection: BoardSelection
  setSelection(selection: BoardSelection): void
  readonly translate: Translate
  readonly nodeBounds: readonly (Rect & { readonly id: string })[]
  fitView(): void
  readonly clipboardRef?: RefObject<ClipboardPayload | undefined> | undefined
  readonly pasteCountRef?: RefObject<number> | undefined
  addElementAt?(kind: ElementKind, at: Point): void
  addDomainGroupAt?(at: Point): void
  addExistingAt?(at: Point): void
  resolveDrop?(elementId: string, at: Point): CardLanding
  openApplication?(elementId: string): void
  createContainer?(elementId: string): void
  createDrawing?(elementId: string): void
  openDocumentation?(elementId: string): void
  requestRename?(elementId: string): void
  requestDelete?(elementId: string): void
  requestDeleteConnection?(connectionId: string): void
  requestDeleteSelection?(selection: BoardSelection): void
  tidy?(): void
  routeConnections?(): void
  routeConnectionsAll?(): void
  resetRoute?(connectionId: string): void
  setRouteSides?(connectionId: string, sides: SidesPatch): void
  toggleGrid(): void
  toggleSnap(): void
  align(axis: AlignAxis): void
  distribute(axis: DistributeAxis): void
  startConnection(elementId: string): void
  editLabel(connectionId: string): void
  pickIcon(elementId: string, screen: Point): void
  /** Whether the canvas has done what the item says by itself. */
  intercept?(item: CanvasMenuItem, state: CanvasMenuState): boolean
}

import type { ComponentType, RefObject } from 'react'

import type { AlignAxis, DistributeAxis } from '#renderer/geometry/alignment.ts'
import type { SidesPatch } from '#renderer/geometry/lineRoutes.ts'
import type { Point, Rect } from '#renderer/geometry/rectangles.ts'
import type { FixedSides } from '#renderer/geometry/sides.ts'
import type { BoardGroup, DiagramKind, Member, StoredDiagram } from '#renderer/model/boards/diagram.ts'
import type { Element } from '#renderer/model/elements/element.ts'
import type { ElementKind } from '#renderer/model/elements/elementKinds.ts'
import type { StoredModel } from '#renderer/model/lists/workingModel.ts'
import type { Relation } from '#renderer/model/relations/relation.ts'
import type { Translate } from '#shared/words/interpolate.ts'
import type { Language } from '#shared/words/languages.ts'

import type { BoardSelection } from '../editor/boardSelection.ts'
import type { ClipboardPayload, EditorActions } from '../editor/editorActions.ts'
import type { CardLanding } from './boardCanvasInputs.ts'
import type { CanvasMenuTarget } from './canvasMenuContext.ts'

/** One row of a menu of the board. */
export interface CanvasMenuItem {
  readonly id: string
  readonly label: string
  /** The id of what it does. */
  readonly action?: string
  readonly args?: Readonly<Record<string, unknown>>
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
  readonly platform: 'mac' | 'other'
  readonly language: Language
  readonly t: Translate
  readonly diagramKind: DiagramKind
  readonly groups: readonly BoardGroup[]
  readonly clipboardHasContent: boolean
  readonly allowedKinds: readonly ElementKind[]
  readonly showGrid: boolean
  readonly snapToGrid: boolean
  readonly canTidy: boolean
  readonly canRouteConnections: boolean
  readonly canRouteConnectionsAll: boolean
  readonly canTidyGroup: boolean
  readonly canAddExisting: boolean
  readonly layoutBusy: boolean
  readonly element?: ElementFacts
  readonly connection?: ConnectionFacts
  readonly selection?: { readonly elementCount: number; readonly landscapeCount: number }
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

/** The menus of a board: what they offer, what their items do, and how they look. */
export interface BoardMenus {
  menuItemsFor(target: CanvasMenuTarget, facts: CanvasMenuFacts): readonly CanvasMenuItem[]
  dispatchMenuAction(item: CanvasMenuItem, state: CanvasMenuState, host: CanvasMenuHost): void
  readonly ContextMenu: ComponentType<ContextMenuProps>
}

export interface ContextMenuProps {
  readonly open: boolean
  readonly position?: Point | undefined
  readonly items: readonly CanvasMenuItem[]
  readonly onSelect: (item: CanvasMenuItem) => void
  readonly onClose: () => void
  readonly ariaLabel?: string
  /** A pointer opened it: then no row takes the focus. */
  readonly pointer?: boolean
}

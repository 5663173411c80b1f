import type { ComponentProps, ReactNode, RefObject } from 'react'

import type { SidesPatch } from '#renderer/geometry/lineRoutes.ts'
import type { Point, Rect } from '#renderer/geometry/rectangles.ts'
import type { Member, StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import type { ElementKind } from '#renderer/model/kinds/elementKinds.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'

import type { BoardSelection } from '../editor/boardSelection.ts'
import type { ClipboardPayload, EditorActions } from '../editor/editorActions.ts'
import type { BoardInputs } from '../items/boardItems.ts'
import type { CanvasMenuItem, CanvasMenuState } from '../menu/canvasMenu.ts'
import type { OverlayLegend } from './OverlayLegend.tsx'
import type { PaletteSeed } from './paletteDrops.ts'
import type { ViewportMemory } from './viewportMemory.ts'

/** The band and the group in which a card lands. */
export type CardLanding = Pick<Member, 'group' | 'zone'>

/** Where the person is to be asked what to add. */
export interface AddRequest {
  readonly screen: Point
  /** Absent: wherever there is room. */
  readonly at?: { readonly position: Point } & CardLanding
  /** The card from which a line leads to what is added. */
  readonly connectFrom?: string
}

/** What a board is drawn from. What it may not do, or nobody answers, is absent. */
export interface BoardCanvasInputs extends BoardView, BoardRequests {
  readonly model: StoredModel
  readonly diagram: StoredDiagram
  readonly selection: BoardSelection
  readonly actions: EditorActions
  readonly onSelectionChange: (selection: BoardSelection) => void
  readonly readOnly?: boolean | undefined
  /** Lines are led around cards while these are dragged. */
  readonly autoRoute?: boolean | undefined
  readonly viewports?: ViewportMemory | undefined
  readonly clipboardRef?: RefObject<ClipboardPayload | undefined> | undefined
  readonly pasteCountRef?: RefObject<number> | undefined
  /** Opens the menu of what is selected, or starts renaming it, once for each nonce. */
  readonly menuRequest?: { readonly kind: 'open' | 'rename'; readonly nonce: number } | undefined
  readonly children?: ReactNode
}

/** How the board is shown. */
export interface BoardView extends Pick<
  BoardInputs,
  'noteFor' | 'overlayFaded' | 'overlayMarks' | 'showLifecycle'
> {
  readonly showDeployment?: boolean | undefined
  readonly showEdgeLabels?: boolean | undefined
  readonly showGrid?: boolean | undefined
  readonly snapToGrid?: boolean | undefined
  readonly showMinimap?: boolean | undefined
  readonly onToggleShowGrid?: (() => void) | undefined
  readonly onToggleSnapToGrid?: (() => void) | undefined
  readonly onToggleMinimap?: (() => void) | undefined
  readonly showStatus?: boolean | undefined
  readonly showDescriptions?: boolean | undefined
  readonly showKey?: boolean | undefined
  readonly routeNote?: string | undefined
  /** The legend of what the board is coloured by. */
  readonly overlayLegend?: ComponentProps<typeof OverlayLegend> | undefined
  /** What an empty board is framed by. */
  readonly emptyFrame?: Rect | undefined
  /** Draws what is out of sight too, for pictures. */
  readonly mountEveryElement?: boolean | undefined
}

/** What the board asks of whoever shows it. */
export interface BoardRequests {
  readonly resolveDrop?: ((elementId: string, centre: Point) => CardLanding) | undefined
  readonly resolvePaneClick?: ((at: Point) => BoardSelection | undefined) | undefined
  readonly resolvePaneMenuTarget?: ((at: Point) => CanvasMenuState['target'] | undefined) | undefined
  readonly onAddByDrop?: ((kind: ElementKind, at: Point, seed?: PaletteSeed) => void) | undefined
  readonly onAddDomainGroupByDrop?: ((at: Point, seed?: PaletteSeed) => void) | undefined
  readonly onAddExistingAt?: ((at: { readonly position: Point } & CardLanding) => void) | undefined
  readonly onPaletteDragOver?: ((at: Point | undefined) => void) | undefined
  readonly onAskAdd?: ((request: AddRequest) => void) | undefined
  readonly onElementDoubleClick?: ((elementId: string) => void) | undefined
  readonly onLineDoubleClick?: ((relationId: string) => void) | undefined
  readonly onCreateContainer?: ((elementId: string) => void) | undefined
  readonly onCreateDrawing?: ((elementId: string) => void) | undefined
  readonly onOpenDocumentation?: ((elementId: string) => void) | undefined
  readonly onRequestRename?: ((elementId: string) => void) | undefined
  readonly onRequestDeleteElement?: ((elementId: string) => void) | undefined
  readonly onRequestDeleteConnection?: ((relationId: string) => void) | undefined
  readonly onRequestDeleteSelection?: ((selection: BoardSelection) => void) | undefined
  readonly onTidy?: (() => void) | undefined
  readonly onRouteConnections?: (() => void) | undefined
  readonly onRouteConnectionsAll?: (() => void) | undefined
  readonly onResetRoute?: ((relationId: string) => void) | undefined
  readonly onSetRouteSides?: ((relationId: string, sides: SidesPatch) => void) | undefined
  readonly layoutBusy?: boolean | undefined
  readonly canTidyGroup?: boolean | undefined
  readonly onMenuAction?: ((item: CanvasMenuItem, state: CanvasMenuState) => boolean) | undefined
}

import type { ReactElement, ReactNode, RefObject } from 'react'

import type { Point } from '#renderer/geometry/rectangles.ts'
import type { MenuEntry } from '#renderer/kit/surfaces/menuEntries.ts'
import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import type { Element } from '#renderer/model/kinds/element.ts'
import type { ElementKind } from '#renderer/model/kinds/elementKinds.ts'
import type { Notify } from '#renderer/shell/notices/useToasts.ts'

import type { ViewportMemory } from '../canvas/viewportMemory.ts'
import type { EditorDialogState } from '../dialogs/useEditorDialogs.ts'
import type { EditorState } from '../editor/useEditorState.ts'
import type { ClipboardPayload } from '../edits/boardClipboard.ts'
import type { ElementInspectorProps, OwnerAnswer } from '../inspectors/element/inspectorArguments.ts'
import type { BoardInputs } from '../items/boardItems.ts'
import type { CardLanding } from '../landscape/landingAt.ts'
import type { useLayoutActions } from '../layoutRuns/useLayoutActions.ts'
import type { PaletteKey } from '../palette/paletteLabel.ts'
import type { BoardPictures } from '../picture/useBoardPictures.ts'
import type { PictureDoors } from '../picture/useExportDialog.ts'
import type { useDoubleClicks } from '../requests/doubleClicks.ts'
import type { EditorHandle } from '../requests/editorHandle.ts'
import type { HostRequests } from '../requests/hostRequests.ts'
import type { usePanelDrafts } from '../requests/panelDrafts.ts'
import type { CanvasRequests } from '../requests/useCanvasRequests.ts'
import type { DeleteRequests, UnitDeletion } from '../requests/useDeleteRequests.ts'
import type { BoardView } from '../viewSettings/useBoardView.ts'
import type { KnownElsewhere } from '../viewSettings/useOverlay.ts'
import type { PreferenceLink, ViewSettings } from '../viewSettings/useViewSettings.ts'
import type { ShownDays } from './shownDay/useShownDays.ts'

/** What the screen of an open scope hands to the editor of its views. A door that is absent is offered nowhere. */
export interface EditorProps extends PictureDoors {
  /** The days looked at, where others look too; without it the editor keeps its own. */
  readonly viewing?: ShownDays | undefined
  readonly diagrams: DiagramCalls
  readonly pages?: ViewPages | undefined
  /** In place of the editor's own way to another view, where a page may stand over it. */
  onShowView?: ((id: string) => void) | undefined
  readonly ownership?: EditorOwnership | undefined
  /** The plans of the scope, and the records about an element. */
  readonly plans?: ElementInspectorProps['plans']
  readonly records?: ElementInspectorProps['records']
  onReplace?: ElementInspectorProps['onReplace']
  readonly requests?: HostRequests | undefined
  readonly notify?: Notify | undefined
  readonly preferences?: PreferenceLink | undefined
  onRequestLogoUpload?: (() => void) | undefined
  readonly today: string
  onForceSave?: (() => void) | undefined
  /** The sheet of keys of the whole window, in place of the editor's own. */
  onShowShortcuts?: (() => void) | undefined
  onOpenDocumentation?: ((elementId: string) => void) | undefined
  onHandle?: ((handle: EditorHandle | undefined) => void) | undefined
}

/** What can be done with the views of the scope. */
export interface DiagramCalls {
  onCreateLayer7?: (() => void) | undefined
  onCreateContainer?: ((applicationId: string) => void) | undefined
  /** Asks which kind of view to make. */
  onNewView?: (() => void) | undefined
  onRename?: ((id: string, name: string) => void) | undefined
  onDuplicate?: ((id: string, asOf?: string) => void) | undefined
  onDelete?: ((id: string) => void) | undefined
  onHistory?: ((id: string) => void) | undefined
  onCreateDrawingFor?: ((elementId: string) => void) | undefined
  onOpenPlatformReport?: ((platformId: string) => void) | undefined
  onOpenServiceReport?: ((serviceId: string) => void) | undefined
  /** By the kind of view: each opens one that is shown on a page of its own. */
  readonly open?: { readonly [Kind in LaidOutKind]?: ((id: string) => void) | undefined }
}

export type LaidOutKind = 'chart' | 'conway' | 'drawing' | 'map' | 'sheet' | 'technology'

/** The views that are no boards, as the scope draws them. */
export interface ViewPages {
  render(view: StoredDiagram, given: LaidOutView): ReactNode
  /** Nothing where the editor has one for the view. */
  inspector?(view: StoredDiagram): ReactElement | undefined
}

/** What a view on a page of its own is handed of the editor around it. */
export interface LaidOutView {
  readonly readOnly: boolean
  /** Where the page may put its own controls; absent where it draws the whole bar. */
  readonly pageBar: HTMLElement | null
  /** The last menu of such a bar ends with them. */
  readonly more: readonly MenuEntry[]
  readonly outline: { readonly width: number; onWidth(width: number): void }
  readonly day: {
    readonly looking: boolean
    onChange(day?: string): void
    /** Makes the day looked at the view's own. */
    onKeep?(): void
  }
  readonly selectedId?: string
  onSelect(elementId?: string): void
  onAdd: EditorState['actions']['addElement']
  /** Shows or hides the editor's inspector. */
  onDock?: ((shown: boolean) => void) | undefined
  /** The rest is for technology landscapes. */
  readonly record?: ReactNode
  onDelete?(elementId: string): void
}

/** What other scopes know of this one's elements. */
export interface EditorOwnership extends KnownElsewhere {
  readonly noteFor?: BoardInputs['noteFor']
  readonly unitDeletion?: ((elementIds: readonly string[]) => UnitDeletion | undefined) | undefined
  readonly roleName?: ((roleId: string) => string) | undefined
  ownerOf?(elementId: string): OwnerAnswer | undefined
  /** What else the inspector of an element says. A look at another day does not make it read-only. */
  answersFor?(element: Element, how: { readonly readOnly: boolean }): ElementAnswers
  /** Elements that the scope or others have already, with a way to bring one onto the board. */
  onAddExisting?: ((at?: AddRequest['at']) => void) | undefined
  existingRows?(): readonly ExistingRow[]
  /** Answers later whether the element has landed. */
  onPickExisting?(elementId: string, at?: AddRequest['at']): Promise<boolean>
}

type ElementAnswers = Pick<
  ElementInspectorProps,
  | 'answeredBy'
  | 'leverage'
  | 'move'
  | 'offeredBeyond'
  | 'parties'
  | 'saidElsewhere'
  | 'showOnTechnology'
  | 'technology'
  | 'unitSection'
>

export interface ExistingRow {
  readonly id: string
  readonly name: string
  /** The name with what tells it from others of that name. */
  readonly label?: string
  readonly kind: ElementKind
  readonly detail?: string
}

/** An open view with all that its editor knows and does; made on every drawing of the editor. */
export interface EditorParts {
  /** The view as it is shown. */
  readonly diagram: StoredDiagram
  /** The same as it is stored. */
  readonly kept: StoredDiagram
  readonly props: EditorProps
  readonly state: EditorState
  /** Shows a view in the editor, as the person's own way from the one that is open. */
  showView(id: string): void
  readonly panel: ReturnType<typeof usePanelDrafts>
  /** Nothing may be changed now: the person may only read, or looks at another day. */
  readonly readOnly: boolean
  /** The person may change the scope. */
  readonly writable: boolean
  /** The view is looked at on another day than its own. */
  readonly looking: boolean
  /** The view from which the person went into this one. */
  readonly cameFrom: string | undefined
  readonly view: ViewSettings
  readonly board: BoardView
  /** The days on which views are looked at. */
  readonly viewing: ShownDays
  readonly layout: ReturnType<typeof useLayoutActions>
  readonly requests: CanvasRequests
  readonly deletes: DeleteRequests
  readonly dialogs: EditorDialogState
  readonly clicks: ReturnType<typeof useDoubleClicks>
  readonly adding: AddRequests
  readonly pictures: BoardPictures
  readonly viewports: ViewportMemory
  readonly clipboardRef: RefObject<ClipboardPayload | undefined>
  readonly pasteCountRef: RefObject<number>
}

/** Where the person is to be asked what to add. */
export interface AddRequest {
  readonly screen: Point
  /** Absent: wherever there is room. */
  readonly at?: { readonly position: Point } & CardLanding
  /** The card from which a line leads to what is added. */
  readonly connectFrom?: string
}

export interface AskedToAdd extends AddRequest {
  readonly kind?: PaletteKey
}

export interface AddRequests {
  readonly request: AskedToAdd | undefined
  ask(request: AskedToAdd): void
  close(): void
}

import type { AlignAxis, DistributeAxis } from '#renderer/geometry/alignment.ts'
import type { Point, Rect } from '#renderer/geometry/rectangles.ts'
import type { Translate } from '#shared/words/interpolate.ts'
import type { Language } from '#shared/words/languages.ts'

import type { BoardKind } from '../canvas/boardKind.ts'
import type { EditorParts } from '../editorShell/editorParts.ts'

/** What the items of a board's menus read and act through: the editor, and what only the canvas can do. */
export interface BoardMenu {
  readonly editor: EditorParts
  readonly kind: BoardKind
  readonly t: Translate
  readonly language: Language
  /** Where the canvas has a card. */
  boundsOf(elementId: string): Rect | undefined
  align(axis: AlignAxis): void
  distribute(axis: DistributeAxis): void
  editLabel(lineId: string): void
  fitView(): void
  pickIcon(elementId: string, screen: Point): void
  startConnection(elementId: string): void
}

/** Where a menu was opened. */
export interface MenuPlace {
  readonly screen: Point
  /** The same on the board: there things are pasted and added. */
  readonly position: Point
}

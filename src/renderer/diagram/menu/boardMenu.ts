import type { Point } from '#renderer/geometry/rectangles.ts'
import type { Translate } from '#shared/words/interpolate.ts'
import type { Language } from '#shared/words/languages.ts'

import type { EditorParts } from '../editorShell/editorParts.ts'

/** What the menu of a domain group opens on the board itself. */
export interface GroupDoors {
  colour(groupId: string, screen: Point): void
  rename(groupId: string): void
  tidy(groupId: string, screen: Point): void
}

/** What the items of a board's menus read and act through: the editor, and what only the canvas can do. */
export interface BoardMenu {
  readonly editor: EditorParts
  readonly groups?: GroupDoors | undefined
  readonly t: Translate
  readonly language: Language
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

import type { ReactNode } from 'react'

import type { Point, Rect } from '#renderer/geometry/rectangles.ts'
import type { Member } from '#renderer/model/kinds/diagram.ts'
import type { ElementKind } from '#renderer/model/kinds/elementKinds.ts'

import type { BoardSelection } from '../edits/boardSelection.ts'
import type { CanvasMenuTarget } from '../menu/canvasMenuContext.ts'
import type { PaletteSeed } from './paletteDrops.ts'

/** The band and the group in which a card lands. */
export type CardLanding = Pick<Member, 'group' | 'zone'>

/** What only a landscape, or only the inside of an application, knows of its board. */
export interface BoardKind {
  /** What an empty board is framed by. */
  readonly emptyFrame?: Rect
  readonly onAddByDrop: (kind: ElementKind, at: Point, seed?: PaletteSeed) => void
  readonly onAddDomainGroupByDrop?: (at: Point, seed?: PaletteSeed) => void
  readonly onPaletteDragOver?: (at: Point | undefined) => void
  readonly resolveDrop?: (elementId: string, centre: Point) => CardLanding
  readonly resolvePaneClick?: (at: Point) => BoardSelection | undefined
  readonly resolvePaneMenuTarget?: (at: Point) => CanvasMenuTarget | undefined
  /** What the menu of a domain group opens on the board itself. */
  readonly groups?: GroupDoors
  readonly children?: ReactNode
}

interface GroupDoors {
  colour(groupId: string, screen: Point): void
  rename(groupId: string): void
  tidy(groupId: string, screen: Point): void
}

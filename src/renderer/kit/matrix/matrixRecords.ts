import type { ReactNode } from 'react'

import type { MenuEntry } from '../surfaces/menuEntries.ts'

export interface MatrixRow {
  readonly id: string
  readonly label: string
  /** The row above it in a tree. */
  readonly parent?: string | undefined
  readonly heading?: boolean | undefined
  readonly mark?: ReactNode
}

export interface MatrixColumn {
  readonly id: string
  readonly label: string
  readonly group?: string | undefined
  readonly mark?: ReactNode
  /** A second line under the name. */
  readonly under?: ReactNode
}

export interface MatrixColumnGroup {
  readonly id: string
  readonly label: string
  /** What stands over the group while it is folded. */
  readonly short?: string | undefined
}

export interface MatrixCell {
  readonly show?: ReactNode
  /** The words for what it shows. */
  readonly meaning: string
  /** How strongly the cell is inked: solid, soft, plain, or a word of the page's own styles. */
  readonly tone?: string | undefined
  readonly attention?: boolean | undefined
  /** The cell falls short of what is asked. */
  readonly short?: boolean | undefined
  readonly dashed?: boolean | undefined
}

/** Says one thing about each row, between its name and its cells. */
export interface MatrixAnswer {
  readonly label: string
  readonly of: (row: string) => ReactNode
}

export interface MatrixPick {
  readonly row: string
  /** Empty where the whole row is picked. */
  readonly column: string
}

export interface PressWrites {
  /** Moves the value of a cell one step on or back. */
  readonly step: (pick: MatrixPick, by: 1 | -1) => void
  readonly menu: (pick: MatrixPick) => readonly MenuEntry[]
}

export type CellOf = (row: string, column: string) => MatrixCell | undefined
export type IsAbsent = (row: string, column: string) => boolean

import { createContext } from 'react'

/** What the rows of one list share: one of them is edited at a time. */
export interface Rows {
  readonly editing: string | undefined
  readonly setEditing: (rowId: string | undefined) => void
  readonly readOnly: boolean
  /** Hears which help belongs to the row that is edited. */
  readonly onHelp?: ((help: string | undefined) => void) | undefined
}

export const RowsContext = createContext<Rows | undefined>(undefined)

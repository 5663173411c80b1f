import type { HTMLAttributes, ReactNode } from 'react'

export interface ListGroup {
  readonly id: string
  /** Without words the group has no head: a plain list is one such group. */
  readonly label: string
  readonly rows: readonly ListRow[]
  /** Shown in the head in place of the number of rows. */
  readonly count?: number | undefined
}

export interface ListRow {
  readonly id: string
  readonly text: string
  readonly code?: string | undefined
  readonly mark?: ReactNode
  readonly fact?: string | undefined
  readonly note?: ReactNode
  /** Controls at the end of the item. A press on them does not open the row. */
  readonly end?: ReactNode
  /** What stands in each column, by its id. */
  readonly cells?: Readonly<Record<string, ReactNode>> | undefined
  /** Controls under the row while it is the selected one. */
  readonly actions?: ReactNode
  /** How deep the row lies in a tree. */
  readonly depth?: number | undefined
  /** Moves the item alone inwards, by steps, and says nothing about a tree. */
  readonly indent?: number | undefined
  readonly unread?: boolean | undefined
  readonly rail?: { readonly tone: string; readonly label?: string | undefined } | undefined
  /** A word for the page's own styles. */
  readonly state?: string | undefined
  readonly guide?: string | undefined
  readonly attributes?:
    | (HTMLAttributes<HTMLElement> & { readonly [data: `data-${string}`]: string })
    | undefined
}

export interface ListColumn {
  readonly id: string
  readonly label: string
  /** A track size. Without one the column shares what room there is. */
  readonly width?: string | undefined
  readonly sortable?: boolean | undefined
  readonly guide?: string | undefined
}

export interface ListSort {
  /** Empty for the column of the items themselves. */
  readonly column: string
  readonly descending: boolean
}

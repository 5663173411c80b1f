import './propertyRows.css'
import { type ReactNode, useState } from 'react'

import { MenuButton } from '../surfaces/MenuButton.tsx'
import type { MenuEntry } from '../surfaces/menuEntries.ts'
import { type Rows, RowsContext } from './rowsContext.ts'

export interface PropertyRowsProps extends Pick<Rows, 'onHelp'> {
  children: ReactNode
  readOnly?: boolean | undefined
  /** Properties that the record can still be given. */
  add?: { label: string; items: readonly MenuEntry[]; 'data-guide'?: string } | undefined
  editing?: string | undefined
  /** With it the caller holds which row is edited. */
  onEditing?: ((rowId: string | undefined) => void) | undefined
  /** The rows run on one line, and their labels are only read out. */
  line?: boolean | undefined
}

/** A record's properties, edited one at a time where they stand. */
export function PropertyRows({
  children,
  readOnly = false,
  add,
  editing,
  onEditing,
  line,
  onHelp,
}: PropertyRowsProps) {
  const [own, setOwn] = useState<string>()
  const rows: Rows = {
    editing: onEditing ? editing : own,
    setEditing: onEditing ?? setOwn,
    readOnly,
    onHelp,
  }
  return (
    <RowsContext value={rows}>
      <dl className="kit-rows" data-line={line || undefined}>
        {children}
      </dl>
      {add && !readOnly && (
        <MenuButton
          variant="quiet"
          size="small"
          label={`+ ${add.label}`}
          menuLabel={add.label}
          items={add.items}
          data-guide={add['data-guide']}
        />
      )}
    </RowsContext>
  )
}

import { type ReactNode, use, useEffect, useEffectEvent, useId, useState } from 'react'

import type { Option } from '../fields/optionKeys.ts'
import type { DrawEditor } from './RowEditing.tsx'
import { RowEditing } from './RowEditing.tsx'
import { RowReading } from './RowReading.tsx'
import { RowsContext } from './rowsContext.ts'

export interface PropertyRowProps {
  label: string
  rowId?: string | undefined
  /** Marks the press on the value, for those who look for it. */
  field?: string | undefined
  'data-guide'?: string | undefined

  /** How the value is edited; a row without it is only read. */
  edit?: 'text' | 'long' | 'date' | { readonly options: readonly Option[] } | DrawEditor | undefined
  /** Why a value cannot be taken; nothing when it can. */
  check?: ((value: string) => string | undefined) | undefined
  onCommit?: ((value: string) => void) | undefined
  readOnly?: boolean | undefined
  startOpen?: boolean | undefined
  help?: string | undefined

  value?: string | undefined
  /** Shown in place of the value. */
  display?: ReactNode
  /** Shown when there is no value. */
  empty?: string | undefined
  /** How many values differ among the records that are edited together. */
  mixed?: number | undefined
  /** Offered while the value is empty, or always. */
  action?: { label: string; onPress: () => void; always?: boolean } | undefined
  aside?: ReactNode
  after?: ReactNode
}

export function PropertyRow(row: PropertyRowProps) {
  const rows = use(RowsContext)
  if (!rows) throw new Error('A PropertyRow belongs in PropertyRows.')
  const ownId = useId()
  const id = row.rowId ?? ownId
  const [focusBack, setFocusBack] = useState(false)

  const writable = !row.readOnly && !rows.readOnly
  const editable = writable && row.edit !== undefined
  const openAtStart = useEffectEvent(() => {
    if (row.startOpen && editable) rows.setEditing(id)
  })
  useEffect(() => openAtStart(), [])

  const close = (back: boolean) => {
    setFocusBack(back)
    rows.setEditing(undefined)
  }
  return (
    <div className="kit-row" data-guide={row['data-guide']}>
      <dt>{row.label}</dt>
      {/* Once taken, the focus must not be taken again when the press is next drawn anew. */}
      <dd onFocus={() => setFocusBack(false)}>
        {editable && rows.editing === id ? (
          <RowEditing row={row} onHelp={rows.onHelp} close={close} />
        ) : (
          <RowReading
            row={row}
            writable={writable}
            focused={focusBack}
            otherEdited={rows.editing !== undefined}
            open={() => rows.setEditing(id)}
          />
        )}
      </dd>
    </div>
  )
}

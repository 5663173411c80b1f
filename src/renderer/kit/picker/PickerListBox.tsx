import '../fields/select.css'
import { useEffect, useRef } from 'react'

import { AddIcon, CheckIcon } from '../icons/ActIcons.tsx'
import { useStrings } from '../language/useStrings.ts'
import type { PickableRow, PickerRow } from './pickerRows.ts'

interface PickerListBoxProps {
  id: string
  label: string
  rows: readonly PickerRow[]
  active: PickableRow | undefined
  selected?: string | undefined
  createWords?: string
  /** The pointer has moved on a row. */
  onPoint?: (row: PickableRow) => void
  onChoose: (row: PickableRow) => void
}

/** The focus stays in the field above, which says which row is active. */
export function PickerListBox({
  id,
  label,
  rows,
  active,
  selected,
  createWords,
  onPoint,
  onChoose,
}: PickerListBoxProps) {
  const { t } = useStrings()
  const list = useRef<HTMLUListElement>(null)
  useEffect(() => {
    list.current?.querySelector('[data-active]')?.scrollIntoView({ block: 'nearest' })
  }, [active])
  if (rows.length === 0) return null

  return (
    <ul ref={list} id={id} role="listbox" aria-label={label} className="kit-options">
      {rows.map((row, at) => {
        if (row.kind === 'heading') {
          return (
            <li key={at} role="presentation">
              {'key' in row ? t(row.key) : row.words}
            </li>
          )
        }
        const { id: optionId, detail, refused } = row.kind === 'option' ? row.option : NO_OPTION
        const isSelected = row.kind === 'option' && optionId === selected
        const said = refused ?? detail
        const tick = isSelected && <CheckIcon size={14} />
        return (
          <li
            key={at}
            id={`${id}-${at}`}
            role="option"
            // A list that follows the pointer has no present value to tell from the active row.
            aria-selected={isSelected || (onPoint !== undefined && row === active)}
            aria-disabled={refused !== undefined || undefined}
            data-active={row === active || undefined}
            onPointerMove={onPoint && row !== active ? () => onPoint(row) : undefined}
            onClick={() => onChoose(row)}
          >
            {row.kind === 'create' && <AddIcon size={14} />}
            <span>{row.kind === 'create' ? createWords : row.option.label}</span>
            {said ? (
              <small>
                {said}
                {tick}
              </small>
            ) : (
              tick
            )}
          </li>
        )
      })}
    </ul>
  )
}

const NO_OPTION = { id: undefined, detail: undefined, refused: undefined }

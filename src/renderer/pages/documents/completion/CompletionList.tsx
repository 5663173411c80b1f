/*
 * Draws the rows offered at the caret as a listbox on a floating surface. It keeps no state of its
 * own: rows, active index and anchor come in as props, and a click hands the row to onChoose. The
 * id of an option is the list's id and the row's position, so that the text area can name the
 * active one.
 */
import './completion.css'
import '#renderer/kit/fields/select.css'
import { useEffect, useMemo, useRef } from 'react'

import { FieldText } from '#renderer/kit/fields/FieldText.tsx'
import { SurfacePopper } from '#renderer/kit/floating/SurfacePopper.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'

import type { TextState } from '../writing/textState.ts'

export interface CompletionRow {
  readonly id: string
  /** What kind of thing it is. */
  readonly word: string
  readonly label: string
  readonly detail?: string | undefined
  /** Puts it in the place of what was typed. */
  readonly put: (typed: TextState) => void
}

interface CompletionListProps {
  id: string
  label: string
  rows: readonly CompletionRow[]
  active: number
  anchor: DOMRect
  onChoose: (row: CompletionRow) => void
}

/** Hangs below what is typed. The focus stays in the text, which says which row is active. */
export function CompletionList({ id, label, rows, active, anchor, onChoose }: CompletionListProps) {
  const { t } = useStrings()
  const list = useRef<HTMLUListElement>(null)
  // Brings the active row into view when the arrows move it out of the visible part; "nearest"
  // leaves the list still where the row is in view already.
  useEffect(() => {
    list.current?.querySelector('[data-active]')?.scrollIntoView({ block: 'nearest' })
  }, [active])

  // The popper measures an element, so the rectangle of the caret is wrapped to look like one. The
  // memo keeps the same object until the anchor changes.
  const hangsFrom = useMemo(() => ({ getBoundingClientRect: () => anchor }), [anchor])
  return (
    <SurfacePopper open anchorEl={hangsFrom} placement="bottom-start" className="md-completion">
      <div onMouseDown={(press) => press.preventDefault()}>
        <ul ref={list} id={id} role="listbox" aria-label={label} className="kit-options">
          {rows.map((row, at) => (
            <li
              key={row.id}
              id={`${id}-${at}`}
              role="option"
              aria-selected={at === active}
              data-active={at === active || undefined}
              onClick={() => onChoose(row)}
            >
              <small>{row.word}</small>
              <span>
                {row.label}
                {row.detail && <small>{row.detail}</small>}
              </span>
            </li>
          ))}
        </ul>
        <FieldText>{t('doc.refCompletionHint')}</FieldText>
      </div>
    </SurfacePopper>
  )
}

/*
 * Shows a button that opens and closes an explanation below it. Each note keeps its own open state
 * and starts closed.
 */
import './whyNote.css'
import { type ReactNode, useId, useState } from 'react'

import { useStrings } from '../language/useStrings.ts'

export interface WhyNoteProps {
  children: ReactNode
  label?: string | undefined
}

/** Explains a choice to those who ask. */
export function WhyNote({ children, label }: WhyNoteProps) {
  const { t } = useStrings()
  const id = useId()
  const [open, setOpen] = useState(false)
  // The closed explanation is not in the DOM, so aria-controls is set only while there is an
  // element with that id.
  return (
    <div className="kit-why">
      <button
        type="button"
        aria-expanded={open}
        aria-controls={open ? id : undefined}
        onClick={() => setOpen(!open)}
      >
        <span aria-hidden>{open ? '▾' : '▸'}</span> {label ?? t('kit.why')}
      </button>
      {open && <div id={id}>{children}</div>}
    </div>
  )
}

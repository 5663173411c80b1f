import './inspectorSection.css'
import { type ReactNode, useId, useState } from 'react'

import { CaretIcon } from '../icons/ActIcons.tsx'

interface InspectorSectionProps {
  title: string
  /** On one line beside the title. */
  note?: string | undefined
  children: ReactNode
}

/** A section that folds. What is written in it stays there while it is shut. */
export function InspectorSection({ title, note, children }: InspectorSectionProps) {
  const id = useId()
  const [open, setOpen] = useState(false)
  return (
    <section className="kit-fold">
      <button
        type="button"
        className="kit-fold__press"
        aria-expanded={open}
        aria-controls={id}
        onClick={() => setOpen(!open)}
      >
        <CaretIcon />
        <strong>{title}</strong>
        {note && <span>{note}</span>}
      </button>
      <div id={id} role="region" aria-label={title} hidden={!open}>
        {children}
      </div>
    </section>
  )
}

import '#renderer/kit/fields/tick.css'
import './bars.css'
import type { ReactNode } from 'react'

import { Section } from '#renderer/kit/pages/Section.tsx'

interface TitledSectionProps {
  readonly title: string
  readonly hint?: string
  readonly guide: string
  readonly children: ReactNode
}

/** One step of a merge or a move. */
export function TitledSection({ title, hint, guide, children }: TitledSectionProps) {
  return (
    <Section title={title} data-guide={guide}>
      <div className="obs-titled">
        {hint && <p>{hint}</p>}
        {children}
      </div>
    </Section>
  )
}

interface RowTextProps {
  readonly label: string
  readonly title: string
  /** Of a record outside of the open scope. */
  readonly scopeName?: string | undefined
  /** Why it cannot be taken. */
  readonly closed?: string | undefined
}

export function RowText({ label, title, scopeName, closed }: RowTextProps) {
  const more = [scopeName, closed].filter(Boolean).join(' · ')
  return (
    <span className="obs-row">
      <span>
        {label} {title}
      </span>
      {more && <small>{more}</small>}
    </span>
  )
}

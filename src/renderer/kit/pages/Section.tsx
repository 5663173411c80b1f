import './pageParts.css'
import type { ReactNode } from 'react'

export interface SectionProps {
  id?: string | undefined
  title: ReactNode
  /** Words or a control at the far end of the title. */
  aside?: ReactNode
  'data-guide'?: string | undefined
  children?: ReactNode
}

export function Section({ id, title, aside, 'data-guide': guide, children }: SectionProps) {
  return (
    <section id={id} className="kit-section" data-guide={guide}>
      <header>
        <h2>{title}</h2>
        {aside && <small>{aside}</small>}
      </header>
      {children}
    </section>
  )
}

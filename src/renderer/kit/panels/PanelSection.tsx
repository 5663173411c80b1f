import './panel.css'
import type { ReactNode } from 'react'

export interface PanelSectionProps {
  title?: ReactNode
  /** Words or a control at the far end of the title. */
  aside?: ReactNode
  'data-guide'?: string
  children?: ReactNode
}

export function PanelSection({ title, aside, 'data-guide': guide, children }: PanelSectionProps) {
  return (
    <section className="kit-panel-section" data-guide={guide}>
      {title && (
        <header>
          <h3>{title}</h3>
          {aside && <small>{aside}</small>}
        </header>
      )}
      {children}
    </section>
  )
}

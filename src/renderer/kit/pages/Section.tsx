import './pageParts.css'
import type { ReactNode } from 'react'

export interface SectionProps {
  title: ReactNode
  'data-guide'?: string | undefined
  children?: ReactNode
}

export function Section({ title, 'data-guide': guide, children }: SectionProps) {
  return (
    <section className="kit-section" data-guide={guide}>
      <h2>{title}</h2>
      {children}
    </section>
  )
}

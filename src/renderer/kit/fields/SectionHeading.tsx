import './sectionHeading.css'
import type { ReactNode } from 'react'

/** The small heading over a group of fields. */
export function SectionHeading({ children }: { children: ReactNode }) {
  return <h3 className="kit-section-heading">{children}</h3>
}

import './sectionHeading.css'
import type { CSSProperties, ElementType, ReactNode } from 'react'

export interface SectionHeadingProps {
  children: ReactNode
  id?: string
  element?: ElementType
  style?: CSSProperties
}

/** The small heading over a group of fields. */
export function SectionHeading({ children, id, element: Element = 'div', style }: SectionHeadingProps) {
  return (
    <Element id={id} className="kit-section-heading" style={style}>
      {children}
    </Element>
  )
}

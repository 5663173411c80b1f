import type { ReactNode } from 'react'

interface PlaceTabProps {
  readonly current: boolean
  readonly onPress: () => void
  readonly title?: string
  readonly className?: string
  readonly dataGuide?: string
  readonly children: ReactNode
}

/** A tab that leads to a place of its own, and so is a press and no tab of a strip. */
export function PlaceTab({ current, onPress, title, className = '', dataGuide, children }: PlaceTabProps) {
  return (
    <button
      type="button"
      className={`kit-tab ${className}`}
      aria-current={current ? 'page' : undefined}
      {...(title && { title, 'aria-label': title })}
      data-guide={dataGuide}
      onClick={onPress}
    >
      {children}
    </button>
  )
}

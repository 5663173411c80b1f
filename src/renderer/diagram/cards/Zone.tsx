import './zone.css'
import { type ComponentProps, type ReactNode, useId } from 'react'

interface Attributes {
  [data: `data-${string}`]: unknown
}

export interface ZoneProps extends Omit<ComponentProps<'section'>, 'aria-labelledby'>, Attributes {
  name: string
  /** In place of the name as it is drawn. */
  nameAs?: ReactNode
  /** A boundary has an edge of its own. */
  kind?: 'zone' | 'boundary'
  aside?: ReactNode
  headProps?: (ComponentProps<'header'> & Attributes) | undefined
}

/** An area of a board, with its name over what it holds. */
export function Zone({
  name,
  nameAs = name,
  kind = 'zone',
  aside,
  headProps,
  className,
  children,
  ...given
}: ZoneProps) {
  const nameId = useId()
  return (
    <section
      {...given}
      className={className ? `kit-zone ${className}` : 'kit-zone'}
      aria-labelledby={nameId}
      data-kind={kind}
    >
      <header {...headProps} className="kit-zone__head">
        <span id={nameId} className="kit-zone__name">
          {nameAs}
        </span>
        {aside && <span className="kit-zone__aside">{aside}</span>}
      </header>
      {children}
    </section>
  )
}

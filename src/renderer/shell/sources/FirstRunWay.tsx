import './firstRunWay.css'
import type { ReactNode } from 'react'

interface FirstRunWayProps {
  readonly title: string
  readonly body?: string | undefined
  /** The controls stand under the words, not beside them. */
  readonly stacked?: boolean
  readonly children: ReactNode
}

/** One way to begin, with what takes it. */
export function FirstRunWay({ title, body, stacked = false, children }: FirstRunWayProps) {
  return (
    <section className="kit-way">
      <div>
        <h2>{title}</h2>
        {body && <p>{body}</p>}
      </div>
      <div className="kit-way__acts" data-stacked={stacked || undefined}>
        {children}
      </div>
    </section>
  )
}

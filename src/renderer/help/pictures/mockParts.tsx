import './mock.css'
import type { ReactNode } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'

/**
 * What a picture says. A text key reads as in the app, in the language of the help; any other text, such as the name
 * of a made-up application, stays as it is.
 */
export type Said = string

export function Say({ k }: { k: Said }) {
  return <span>{useStrings().t(k)}</span>
}

export function Btn({ primary, k }: { primary?: boolean; k: Said }) {
  return (
    <span className="mock-button" data-primary={primary}>
      <Say k={k} />
    </span>
  )
}

export function Chip({ tone, children }: { tone?: 'warn'; children: ReactNode }) {
  return (
    <span className="mock-chip" data-tone={tone}>
      {children}
    </span>
  )
}

interface ViewBarProps {
  items?: readonly Said[]
  /** The item that is chosen. */
  on?: Said
  children?: ReactNode
}

export function ViewBar({ items = [], on, children }: ViewBarProps) {
  return (
    <div className="mock-viewbar">
      {items.map((item) => (
        <span key={item}>
          {item === on ? (
            <strong>
              <Say k={item} />
            </strong>
          ) : (
            <Say k={item} />
          )}
        </span>
      ))}
      {children}
    </div>
  )
}

interface RowsProps {
  title?: Said
  /** Several texts in one row stand behind each other. */
  rows: readonly (Said | readonly Said[])[]
  /** What the text is about. */
  marked?: boolean | undefined
}

export function Rows({ title, rows, marked }: RowsProps) {
  const { t } = useStrings()
  return (
    <div className="mock-rows" data-mark={marked || undefined}>
      {title && <strong>{t(title)}</strong>}
      {rows.map((row, at) => (
        <div key={at}>{[row].flat().map((said) => t(said))}</div>
      ))}
    </div>
  )
}

/** A main area with something at its side. */
export function Split({ wide, children }: { wide?: boolean; children: ReactNode }) {
  return (
    <div className="mock-split" data-wide={wide}>
      {children}
    </div>
  )
}

export function Canvas({ children, crop }: { children: ReactNode; crop?: boolean }) {
  return (
    <div className="mock-canvas" data-crop={crop || undefined}>
      {children}
    </div>
  )
}

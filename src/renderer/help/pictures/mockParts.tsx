import './mock.css'
import type { ReactNode } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'

/** The words of a control, as the app itself says them. */
export function Say({ k }: { k: string }) {
  return useStrings().t(k)
}

export function Btn({ primary, children }: { primary?: boolean; children: ReactNode }) {
  return (
    <span className="mock-button" data-primary={primary}>
      {children}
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

/** A bar of words, of which a strong one is chosen. */
export function ViewBar({ items }: { items: readonly ReactNode[] }) {
  return (
    <div className="mock-viewbar">
      {items.map((item, at) => (
        <span key={at}>{item}</span>
      ))}
    </div>
  )
}

interface RowsProps {
  title?: ReactNode
  rows: readonly ReactNode[]
  /** What the text is about: the rows with their title, or each row by itself. */
  mark?: boolean
  cropRows?: boolean
}

export function Rows({ title, rows, mark, cropRows }: RowsProps) {
  return (
    <div className="mock-rows" data-mark={mark || undefined}>
      {title && <strong>{title}</strong>}
      {rows.map((row, at) => (
        <div key={at} data-crop={cropRows || undefined}>
          {row}
        </div>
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

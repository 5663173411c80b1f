import './mark.css'
import { DRAWN, type MarkKind } from './drawnMarks.tsx'

export interface MarkProps {
  kind: MarkKind
  size?: 10 | 12
  /** Where no words beside it say the same. */
  label?: string | undefined
}

/** A small glyph that says a standing in colour and shape. */
export function Mark({ kind, size = 10, label }: MarkProps) {
  return (
    <svg
      className="kit-mark"
      data-kind={kind}
      data-size={size}
      viewBox="0 0 12 12"
      fill="none"
      stroke="currentcolor"
      {...(label === undefined ? { 'aria-hidden': true } : { role: 'img', 'aria-label': label })}
    >
      {DRAWN[kind]}
    </svg>
  )
}

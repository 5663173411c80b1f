/*
 * Draws small glyphs from a table of SVG shapes that share a 12 by 12 box. The svg element sets no
 * fill and a stroke in the text colour; solid shapes turn that round for themselves.
 */
import './mark.css'
import type { ReactNode } from 'react'

/**
 * Checked with satisfies and not annotated, so the exact keys survive and MarkKind follows from
 * them.
 */
const DRAWN = {
  agent: <path d="M6 1l5 5-5 5-5-5z" fill="currentcolor" stroke="none" />,
  agree: <path d="M2 6.5l3 3L10 3" strokeWidth="1.6" strokeLinecap="round" strokeLinejoin="round" />,
  fix: <circle cx="6" cy="6" r="4.5" fill="currentcolor" stroke="none" />,
  info: (
    <>
      <circle cx="6" cy="6" r="4.8" strokeWidth="1.2" />
      <circle cx="6" cy="3.7" r="0.85" fill="currentcolor" stroke="none" />
      <path d="M6 5.4v3.4" strokeWidth="1.4" strokeLinecap="round" />
    </>
  ),
  look: (
    <>
      <circle cx="6" cy="6" r="4.5" strokeWidth="1.4" />
      <path d="M6 3.2V6l2 1.2" strokeWidth="1.3" />
    </>
  ),
  partial: (
    <>
      <circle cx="6" cy="6" r="4" strokeWidth="1.4" />
      <path d="M6 2a4 4 0 0 0 0 8z" fill="currentcolor" stroke="none" />
    </>
  ),
  review: <path d="M6 1.2L11 10.5H1z" fill="currentcolor" stroke="none" />,
} satisfies Record<string, ReactNode>

export type MarkKind = keyof typeof DRAWN

/** A small glyph that says a standing in colour and shape. */
export function Mark({ kind, size }: { kind: MarkKind; size: 12 }) {
  // Hidden from assistive technology, so whoever places a mark has to say its meaning in words
  // too.
  return (
    <svg
      className="kit-mark"
      data-kind={kind}
      data-size={size}
      viewBox="0 0 12 12"
      aria-hidden
      fill="none"
      stroke="currentcolor"
    >
      {DRAWN[kind]}
    </svg>
  )
}

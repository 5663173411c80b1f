/*
 * Holds the drawing of each mark as a ready SVG fragment, which `Mark` looks up by its kind and
 * sets inside its own `svg`. That element gives no fill and a stroke in the current colour, so an
 * outline needs only its width here, while a solid shape has to turn both round.
 */
import type { ReactNode } from 'react'

const FILLED = { fill: 'currentcolor', stroke: 'none' } as const
const ROUND = { strokeLinecap: 'round', strokeLinejoin: 'round' } as const

const DISC = <circle cx="6" cy="6" r="4.5" {...FILLED} />
const TRIANGLE = <path d="M6 1.2L11 10.5H1z" {...FILLED} />
const EMPTY_RING = <circle cx="6" cy="6" r="3.8" strokeWidth="1.4" />

/**
 * The path covers one half of the ring: an arc with sweep flag 0 runs down the left side, with 1
 * down the right.
 */
const halfFilled = (half: string) => (
  <>
    <circle cx="6" cy="6" r="4" strokeWidth="1.4" />
    <path d={half} {...FILLED} />
  </>
)

/** The drawing of each mark, on a grid of 12. */
export const DRAWN = {
  managed: DISC,
  partial: halfFilled('M6 2a4 4 0 0 0 0 8z'),
  risk: TRIANGLE,
  none: EMPTY_RING,
  unset: <path d="M2.5 6h7" strokeWidth="1.6" {...ROUND} />,

  fix: DISC,
  review: TRIANGLE,
  note: <circle cx="6" cy="6" r="2" {...FILLED} />,

  'cov-apps': DISC,
  'cov-moving': <path d="M1.5 4.2H9M7 2l2.2 2.2L7 6.4M10.5 7.8H3M5 5.6L2.8 7.8 5 10" strokeWidth="1.3" />,
  'cov-people': halfFilled('M6 2a4 4 0 0 1 0 8z'),
  'cov-none': EMPTY_RING,

  agree: <path d="M2 6.5l3 3L10 3" strokeWidth="1.6" {...ROUND} />,
  agent: <path d="M6 1l5 5-5 5-5-5z" {...FILLED} />,
  look: (
    <>
      <circle cx="6" cy="6" r="4.5" strokeWidth="1.4" />
      <path d="M6 3.2V6l2 1.2" strokeWidth="1.3" />
    </>
  ),
  exception: (
    <>
      <rect x="2" y="2" width="8" height="8" strokeWidth="1.6" />
      <path d="M4.5 6h3" strokeWidth="1.4" />
    </>
  ),
  info: (
    <>
      <circle cx="6" cy="6" r="4.8" strokeWidth="1.2" />
      <circle cx="6" cy="3.7" r="0.85" {...FILLED} />
      <path d="M6 5.4v3.4" strokeWidth="1.4" {...ROUND} />
    </>
  ),
} satisfies Readonly<Record<string, ReactNode>>

/**
 * `satisfies` keeps the literal keys, so a new drawing above extends this union.
 */
export type MarkKind = keyof typeof DRAWN

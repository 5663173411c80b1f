/*
 * Draws the small line icons for the parts of a formatted text, such as lists, quotes, tables and
 * code. Each is built once by `icon`, which returns a memoised component with a default size of 16
 * on a grid of 24. Only the drawing differs from one to the next.
 */
import { icon, ROUNDED } from './icon.tsx'

export const AttachIcon = icon(
  16,
  <path d="M19 11l-7.5 7.5a4.5 4.5 0 0 1-6.4-6.4L13 4.3a3 3 0 0 1 4.3 4.3L9.6 16.3a1.5 1.5 0 0 1-2.1-2.1L14.5 7" />,
  ROUNDED,
)

/**
 * With round ends, a line of length 0.1 shows as a dot, which makes the three bullets.
 */
export const BulletIcon = icon(16, <path d="M9 6h11M9 12h11M9 18h11M4.5 6h.1M4.5 12h.1M4.5 18h.1" />, ROUNDED)

export const CodeIcon = icon(16, <path d="M8.5 7L3.5 12l5 5M15.5 7l5 5-5 5" />, ROUNDED)

export const NumberIcon = icon(
  16,
  <path d="M10 6h10M10 12h10M10 18h10M4 4.5l1.5-.5v4M4 14h2.5l-2.5 4h2.5" />,
  ROUNDED,
)

export const OutlineIcon = icon(16, <path d="M4 6h12M8 12h12M8 18h8M4 12h.1M4 18h.1" />, ROUNDED)

export const PictureIcon = icon(
  16,
  <>
    <rect x="3.5" y="5" width="17" height="14" rx="1.5" />
    <path d="M4 16l5-5 4 4 2.5-2.5 4.5 4.5" />
    <circle cx="15.5" cy="9" r="1.2" />
  </>,
  ROUNDED,
)

export const QuoteIcon = icon(16, <path d="M5 5v14M10 7h10M10 12h10M10 17h6" />, ROUNDED)

export const TableIcon = icon(
  16,
  <>
    <rect x="3.5" y="5" width="17" height="14" rx="1.5" />
    <path d="M3.5 9.7h17M3.5 14.3h17M10 5v14" />
  </>,
  ROUNDED,
)

export const TaskIcon = icon(
  16,
  <>
    <rect x="3.5" y="4" width="5.5" height="5.5" rx="1" />
    <path d="M13 6.8h7.5M13 17h7.5M3.5 17l2 2 3.7-4" />
  </>,
  ROUNDED,
)

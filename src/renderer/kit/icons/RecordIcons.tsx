/*
 * Draws the icons for records and what surrounds them, as lines on a grid of 24. Fixed drawings go
 * once through `icon`, which memoises the component and leaves size and stroke width open. The
 * agent's mark draws its own svg, because its look depends on a prop, and takes its size and class
 * from `iconSize` as the others do. The third argument of `icon` sets line ends and corners for a
 * whole drawing; where parts differ, they set their own.
 */
import { Dot, type IconProps, ROUNDED, ROUND_CORNERS, ROUND_ENDS, icon, iconSize } from './icon.tsx'

/** The mark of the agent: filled while one is connected. */
export function AgentIcon({ size = 18, filled = false }: IconProps & { filled?: boolean }) {
  // A filled head takes the text colour, so the eyes need another one: `--agent-eye`, or white
  // where that is not set. In an empty head they take the text colour.
  const eyes = filled ? 'var(--agent-eye, #fff)' : 'currentColor'
  return (
    <svg
      viewBox="0 0 24 24"
      fill="none"
      stroke="currentColor"
      strokeWidth={2}
      aria-hidden
      {...iconSize(size)}
    >
      <path d="M12 3v4M10 3h4" strokeLinecap="round" />
      <rect x="4" y="7" width="16" height="12" rx="3" fill={filled ? 'currentColor' : 'none'} />
      <circle cx="9" cy="13" r="1.5" stroke="none" style={{ fill: eyes }} />
      <circle cx="15" cy="13" r="1.5" stroke="none" style={{ fill: eyes }} />
    </svg>
  )
}

export const BlockIcon = icon(18, <path d="M4 8l8-4 8 4v8l-8 4-8-4zM4 8l8 4 8-4M12 12v8" />, ROUNDED)

export const CommentIcon = icon(
  14,
  <path d="M5 4h14a1 1 0 0 1 1 1v10a1 1 0 0 1-1 1h-8l-5 4v-4H5a1 1 0 0 1-1-1V5a1 1 0 0 1 1-1z" />,
  ROUND_CORNERS,
)

/**
 * Starts at 15,3 and runs round to 19,7, so the closing `z` draws the cut corner. The marks
 * appended to it begin with an absolute `M`; a relative move would count from 15,3.
 */
const PAGE = 'M15 3H6a1 1 0 0 0-1 1v16a1 1 0 0 0 1 1h12a1 1 0 0 0 1-1V7z'

export const DecisionIcon = icon(18, <path d={`${PAGE}M8.5 13.5l2.5 2.5 4.5-5`} />, ROUNDED)

export const DocumentIcon = icon(18, <path d={`${PAGE}M9 12h6M9 16h6`} />, ROUNDED)

/** Says on a card or rail that a record is documented. */
export const DocGlyph = icon(
  12,
  <path d="M14 3H6a1 1 0 0 0-1 1v16a1 1 0 0 0 1 1h12a1 1 0 0 0 1-1V8zM14 3v5h5M9 13h6M9 17h6" />,
  ROUNDED,
)

export const ExperimentIcon = icon(
  16,
  <path d="M9 3h6M10 3v6L5.2 18.4A1.8 1.8 0 0 0 6.8 21h10.4a1.8 1.8 0 0 0 1.6-2.6L14 9V3M7.4 14.5h9.2" />,
  ROUNDED,
)

export const GlobeIcon = icon(
  16,
  <>
    <circle cx="12" cy="12" r="9" />
    <path d="M3 12h18M12 3c-5 5-5 13 0 18M12 3c5 5 5 13 0 18" />
  </>,
  ROUND_ENDS,
)

export const ObservationIcon = icon(
  18,
  <>
    <path d="M2 12c2.6-4.3 6-6.5 10-6.5s7.4 2.2 10 6.5c-2.6 4.3-6 6.5-10 6.5S4.6 16.3 2 12z" />
    <circle cx="12" cy="12" r="2.5" />
  </>,
  ROUND_CORNERS,
)

export const RegisterIcon = icon(
  18,
  <>
    <rect x="4" y="4" width="16" height="16" rx="2" />
    <path d="M8 8.5h8M8 12h8M8 15.5h4" />
  </>,
  ROUND_ENDS,
)

export const RootCauseIcon = icon(
  16,
  <>
    <circle cx="12" cy="12" r="8" />
    <circle cx="12" cy="12" r="3.2" />
  </>,
)

export const ScopeIcon = icon(
  16,
  <>
    <rect x="4" y="4" width="16" height="16" rx="3.5" strokeDasharray="4 3" />
    <Dot at={[12, 12]} r={2.5} />
  </>,
)

/**
 * The closed outline needs round corners and the two open lines need round ends, so each path sets
 * its own.
 */
export const SolutionIcon = icon(
  16,
  <>
    <path
      d="M9.2 16c0-1.5-.6-2.4-1.5-3.4a5.8 5.8 0 1 1 8.6 0c-.9 1-1.5 1.9-1.5 3.4z"
      strokeLinejoin="round"
    />
    <path d="M9.5 19h5M10.5 22h3" strokeLinecap="round" />
  </>,
)

export const TimelineIcon = icon(
  18,
  <>
    <path d="M3 4.5h18" />
    <rect x="3.5" y="9" width="10" height="4" />
    <rect x="10.5" y="16.5" width="10" height="4" />
  </>,
  ROUND_ENDS,
)

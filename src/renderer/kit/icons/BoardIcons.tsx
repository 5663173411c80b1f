/*
 * Draws the icons for kinds of boards and sheets from outlines, with small solid parts where
 * something is to stand out. Those parts set their own fill and drop the stroke, or use Dot.
 */
import { Dot, ROUNDED, icon } from './icon.tsx'

/**
 * The dashed curve starts at 7.7, 7.7, halfway down the right edge of the upper square, and ends
 * at 16.3, 16.3 on the left edge of the lower one.
 */
export const ConwayIcon = icon(
  18,
  <>
    <rect x="3" y="3" width="6.5" height="18" rx="2" />
    <rect x="14.5" y="3" width="6.5" height="18" rx="2" />
    <path d="M4.8 6h2.9v3.4H4.8zM16.3 14.6h2.9V18h-2.9z" fill="currentColor" stroke="none" />
    <path d="M7.7 7.7c4.5 0 4.5 8.6 8.6 8.6" strokeWidth={1.75} strokeDasharray="2 2" />
  </>,
)

export const DeploymentIcon = icon(
  18,
  <>
    <rect x="3" y="3" width="18" height="18" rx="2" strokeDasharray="3 2.5" />
    <rect x="7" y="7" width="10" height="10" rx="1" strokeDasharray="3 2.5" />
    <rect x="10.5" y="10.5" width="3" height="3" fill="currentColor" stroke="none" />
  </>,
)

/**
 * The line leaves the first box at the middle of its bottom edge, 7, 10, and meets the second at
 * the middle of its left edge, 13, 17.
 */
export const LandscapeIcon = icon(
  18,
  <>
    <rect x="3" y="4" width="8" height="6" rx="1" />
    <rect x="13" y="14" width="8" height="6" rx="1" />
    <path d="M7 10v7h6" />
  </>,
  ROUNDED,
)

export const MapIcon = icon(
  18,
  <>
    <rect x="3.5" y="3.5" width="17" height="17" rx="2" />
    <path d="M9.2 3.5v17M14.8 3.5v17M3.5 9.2h17M3.5 14.8h17" />
    <Dot at={[12, 12]} r={1.5} />
  </>,
)

/**
 * Each dot is at the centre of its square: 5.75 + 2.5 = 8.25 across and 11.5 + 2.5 = 14 down.
 */
export const OrgChartIcon = icon(
  18,
  <>
    <rect x="3" y="3" width="18" height="18" rx="2" />
    <path d="M7 7.5h10" />
    <g strokeWidth={1.75}>
      <rect x="5.75" y="11.5" width="5" height="5" />
      <rect x="13.25" y="11.5" width="5" height="5" />
    </g>
    <Dot at={[8.25, 14]} r={0.9} />
    <Dot at={[15.75, 14]} r={0.9} />
  </>,
)

export const SheetIcon = icon(
  18,
  <>
    <rect x="3.5" y="4" width="17" height="16" rx="2" />
    <path d="M3.5 9h17M9.2 9v11M14.8 9v11" />
  </>,
)

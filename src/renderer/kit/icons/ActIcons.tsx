/*
 * Draws the icons for acts such as adding, closing or undoing. Nearly all come from the icon
 * function, which gets a number, the shapes and mostly a shared set of options for line ends and
 * corners. LockIcon writes out its own svg instead.
 */
import { ROUNDED, ROUND_CORNERS, ROUND_ENDS, icon } from './icon.tsx'

export const AddIcon = icon(16, <path d="M12 5v14M5 12h14" />, ROUND_ENDS)

export const ArchiveIcon = icon(
  16,
  <path d="M3.5 4.5h17v4h-17zM5 8.5V19a1 1 0 0 0 1 1h12a1 1 0 0 0 1-1V8.5M10 12.5h4" />,
  ROUNDED,
)

/**
 * The mirror image of ForwardIcon about x = 12: the tip is at 8 here and at 16 there.
 */
export const BackIcon = icon(16, <path d="M15 5l-7 7 7 7" />, ROUNDED)

export const BookmarkIcon = icon(16, <path d="M6 4h12v16.5l-6-4.5-6 4.5z" />, ROUND_CORNERS)

export const CalendarIcon = icon(
  16,
  <>
    <rect x="4" y="5" width="16" height="16" rx="2" />
    <path d="M4 10h16M8.5 3v4M15.5 3v4" />
  </>,
  ROUND_ENDS,
)

/**
 * The stroke width comes after the spread, so it would win over one set in ROUNDED.
 */
export const CaretIcon = icon(12, <path d="M6 9l6 6 6-6" />, { ...ROUNDED, strokeWidth: 2.5 })

export const CheckIcon = icon(16, <path d="M4.5 12.5l5 5L19.5 7" />, ROUNDED)

export const CloseIcon = icon(16, <path d="M6 6l12 12M18 6L6 18" />, ROUND_ENDS)

/**
 * Goes down, turns right through a quarter circle of radius 4 and ends in an arrowhead at 19, 15.
 */
export const DeeperIcon = icon(16, <path d="M6 4v7a4 4 0 0 0 4 4h9M15 11l4 4-4 4" />, ROUNDED)

export const EyeIcon = icon(
  16,
  <>
    <path d="M2 12c2.6-4.3 6-6.5 10-6.5s7.4 2.2 10 6.5c-2.6 4.3-6 6.5-10 6.5S4.6 16.3 2 12z" />
    <circle cx="12" cy="12" r="3" />
  </>,
)

export const ForwardIcon = icon(16, <path d="M9 5l7 7-7 7" />, ROUNDED)

export const FullscreenIcon = icon(18, <path d="M13 4h7v7M20 4l-6.5 6.5M11 20H4v-7M4 20l6.5-6.5" />, ROUNDED)

export const LinkIcon = icon(
  16,
  <path d="M10.5 7.5l2.1-2.1a4.2 4.2 0 0 1 6 6l-2.1 2.1M13.5 16.5l-2.1 2.1a4.2 4.2 0 0 1-6-6l2.1-2.1M10 14l4-4" />,
  ROUNDED,
)

/**
 * The shackle is a half circle of radius 4 from x = 8 to 16, centred over the body. Its path asks
 * for round ends itself, as the svg in LockIcon sets none.
 */
const LOCK = (
  <>
    <rect x="5" y="11" width="14" height="10" rx="2" />
    <path d="M8 11V8a4 4 0 0 1 8 0v3" strokeLinecap="round" />
  </>
)

/** Keeps its pixel size at every text size. */
export function LockIcon() {
  // A grid of 24 units is drawn 12 pixels wide, so each unit is half a pixel and the stroke of 2
  // comes out 1 pixel thick. It is hidden from screen readers, so what it means must also be said
  // in words nearby.
  return (
    <svg
      viewBox="0 0 24 24"
      width={12}
      height={12}
      fill="none"
      stroke="currentColor"
      strokeWidth={2}
      aria-hidden
    >
      {LOCK}
    </svg>
  )
}

/**
 * The arrow runs from 7.5 down to 16.5. MakeRootIcon has the same circle and the same line with
 * the head at the top, so change the two together.
 */
export const MakeCauseIcon = icon(
  16,
  <>
    <circle cx="12" cy="12" r="9" />
    <path d="M12 7.5v9M8.5 13l3.5 3.5 3.5-3.5" />
  </>,
  ROUNDED,
)

export const MakeRootIcon = icon(
  16,
  <>
    <circle cx="12" cy="12" r="9" />
    <path d="M12 16.5v-9M8.5 11L12 7.5l3.5 3.5" />
  </>,
  ROUNDED,
)

/**
 * Both curves end at 12, 13, and the second goes on from there down to 20 as the joined line.
 */
export const MergeIcon = icon(16, <path d="M6 4c0 5 6 4 6 9M18 4c0 5-6 4-6 9v7" />, ROUNDED)

export const MinusIcon = icon(16, <path d="M5 12h14" />, ROUND_ENDS)

/**
 * Three strokes only 0.1 long, which the round ends turn into dots. They sit at 3, 8 and 13,
 * centred on a grid of 16 units, hence the viewBox of its own.
 */
export const MoreIcon = icon(16, <path d="M3 8h.1M8 8h.1M13 8h.1" />, {
  ...ROUND_ENDS,
  viewBox: '0 0 16 16',
})

/** Leads out of the app. */
export const OutIcon = icon(16, <path d="M11 5H5v14h14v-6M14 4h6v6M20 4l-9 9" />, ROUNDED)

export const PencilIcon = icon(
  16,
  <path d="M4 20l1-4.5L16.5 4a2.1 2.1 0 0 1 3 3L8.5 19 4 20z" />,
  ROUND_CORNERS,
)

/**
 * UndoIcon is this shape mirrored about x = 12, so a change to one needs the same in the other.
 */
export const RedoIcon = icon(18, <path d="M16 5l4 4-4 4M20 9H10a5 5 0 0 0 0 10h3" />, ROUNDED)

export const SearchIcon = icon(
  18,
  <>
    <circle cx="10.5" cy="10.5" r="6" />
    <path d="M15 15l5 5" />
  </>,
  ROUND_ENDS,
)

export const TrashIcon = icon(
  18,
  <path d="M4 7h16M9.5 7V4h5v3M6 7l1 13h10l1-13M10 11v5.5M14 11v5.5" />,
  ROUNDED,
)

export const UndoIcon = icon(18, <path d="M8 5L4 9l4 4M4 9h10a5 5 0 0 1 0 10h-3" />, ROUNDED)

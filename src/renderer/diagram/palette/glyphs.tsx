import type { ReactNode } from 'react'

import { Dot, icon, type IconProps, iconSize, ROUNDED } from '#renderer/kit/icons/icon.tsx'

const glyph = (drawing: ReactNode, defaultSize = 14) => icon(defaultSize, drawing, ROUNDED)

export const ApplicationGlyph = glyph(
  <>
    <rect x="3" y="4" width="18" height="16" rx="2" />
    <path d="M3 9h18" />
    <Dot at={[6.5, 6.5]} r={1} />
  </>,
)

export const BlockGlyph = glyph(<path d="M8.5 3h7v7h-7zM4 14h7v7H4zM13 14h7v7h-7z" />)

export const ComponentGlyph = glyph(<path d="M7 7V4h14v16H7v-3M7 11v2M3 7h7v4H3zM3 13h7v4H3z" />)

export const DomainGroupGlyph = glyph(
  <rect x="3" y="5" width="18" height="14" rx="2" strokeDasharray="4 3" />,
)

/** Adds what the scope has already. */
export const ExistingGlyph = glyph(
  <path d="M13 4H5a1 1 0 0 0-1 1v14a1 1 0 0 0 1 1h14a1 1 0 0 0 1-1v-8M8 12h5M8 16h8M19 2v6M16 5h6" />,
)

export const PersonGlyph = glyph(
  <>
    <circle cx="12" cy="8" r="4" />
    <path d="M4 20.5c0-4.2 3.6-6.5 8-6.5s8 2.3 8 6.5" />
  </>,
)

export const PlatformGlyph = glyph(<path d="M12 3l9 4.5-9 4.5-9-4.5zM3 12l9 4.5 9-4.5M3 16.5l9 4.5 9-4.5" />)

export const ServiceGlyph = glyph(
  <>
    <path d="M12 2.5l8.2 4.75v9.5L12 21.5l-8.2-4.75v-9.5z" />
    <Dot at={[12, 12]} r={2} />
  </>,
)

export const WarningGlyph = glyph(
  <>
    <path d="M12 3.5L21.5 20h-19zM12 10v4" />
    <Dot at={[12, 17]} r={1.2} />
  </>,
  12,
)

/** A person as stick figure, measured by its height. */
export function StickmanGlyph({ size = 18 }: IconProps) {
  const { style, ...sized } = iconSize(size)
  return (
    <svg
      viewBox="0 0 24 32"
      fill="none"
      stroke="currentColor"
      strokeWidth={2}
      aria-hidden
      {...ROUNDED}
      {...sized}
      style={{ ...style, width: 'auto' }}
    >
      <circle cx="12" cy="6" r="4" />
      <path d="M12 10v11M4 14h16M12 21l-7 9M12 21l7 9" />
    </svg>
  )
}

/*
 * Draws one logo at a given size, as an inline path for a built-in mark or as an image for an
 * uploaded one. LogoMark picks between the two by the logo's source, and PathMark can also be used
 * directly.
 */
import './logos.css'
import { useTheme } from '@mui/material/styles'

import type { LogoEntry } from '#renderer/model/scopes/scopeContent.ts'

import { ROUNDED, iconSize } from '../icons/icon.tsx'
import type { ResolvedLogo } from './logoLibrary.ts'
import type { BuiltInLogo } from './logoPack.ts'

interface Drawn {
  /** In pixels at the normal text size. */
  size?: number
  /** The words beside it say the same. */
  decorative?: boolean
}

export function LogoMark({ logo, ...drawn }: Drawn & { logo: ResolvedLogo }) {
  return logo.source === 'builtin' ? (
    <PathMark entry={logo.entry} {...drawn} />
  ) : (
    <UploadedMark entry={logo.entry} {...drawn} />
  )
}

export function PathMark({ entry, size = 14, decorative = false }: Drawn & { entry: BuiltInLogo }) {
  // Both forms take the colour of the text around them. The stroke is 2 units of a box of 24, so
  // it scales with the mark: about 1.7 pixels at size 20.
  const painted =
    entry.render === 'fill'
      ? { fill: 'currentColor' }
      : { fill: 'none', stroke: 'currentColor', strokeWidth: 2, ...ROUNDED }
  return (
    <svg
      viewBox="0 0 24 24"
      {...painted}
      {...iconSize(size)}
      {...(decorative ? { 'aria-hidden': true } : { role: 'img', 'aria-label': entry.label })}
    >
      <path d={entry.path} />
    </svg>
  )
}

/** Always an image element: a drawing in it can run no script and load nothing. */
function UploadedMark({ entry, size = 14, decorative = false }: Drawn & { entry: LogoEntry }) {
  // The plate is marked in dark mode only. Undefined leaves the attribute out, where React would
  // write false as text.
  const { palette } = useTheme()
  return (
    <img
      {...iconSize(size)}
      className="kit-icon kit-logo"
      data-plate={palette.mode === 'dark' || undefined}
      src={entry.url}
      alt={decorative ? '' : entry.label}
      draggable={false}
    />
  )
}

import './icons.css'
import { type CSSProperties, memo, type ReactNode, type SVGProps } from 'react'

export interface IconProps {
  /** In pixels at the normal text size. */
  size?: number
}

/** How the lines of a drawing end and meet. */
export const ROUNDED = { strokeLinecap: 'round', strokeLinejoin: 'round' } as const
export const ROUND_ENDS = { strokeLinecap: 'round' } as const
export const ROUND_CORNERS = { strokeLinejoin: 'round' } as const

/** What every icon carries, so that it grows with the person's text, or inside a drawing with that drawing. */
export function iconSize(size: number) {
  return {
    width: size,
    height: size,
    className: 'kit-icon',
    style: { '--icon-size': size } as CSSProperties,
  }
}

/** An icon of lines in the colour of the words around it, on a grid of 24. The control around it carries its name. */
export function icon(defaultSize: number, drawing: ReactNode, lines: SVGProps<SVGSVGElement> = {}) {
  // There are dozens around a board, which stay the same while everything there is drawn again.
  return memo(function Icon({ size = defaultSize, strokeWidth = 2 }: IconProps & { strokeWidth?: number }) {
    return (
      <svg
        viewBox="0 0 24 24"
        fill="none"
        stroke="currentColor"
        strokeWidth={strokeWidth}
        aria-hidden
        {...lines}
        {...iconSize(size)}
      >
        {drawing}
      </svg>
    )
  })
}

/** A filled dot in a drawing of lines. */
export function Dot({ at: [x, y], r }: { at: readonly [number, number]; r: number }) {
  return <circle cx={x} cy={y} r={r} fill="currentColor" stroke="none" />
}

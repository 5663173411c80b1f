import { type Theme, alpha } from '@mui/material/styles'

import type { Colours } from '#renderer/kit/theme/tokens.ts'
import { tokensOf } from '#renderer/kit/theme/tokenVariables.ts'

import { getNodeTokens } from './boardTokens.ts'
import type { OverlayBand } from './overlayBand.ts'

type Themed = Pick<Theme, 'palette' | 'tokens'>

const LENSES = 6

/** The number that cards and key give a band. */
export function overlayIndex({ slot }: OverlayBand): number {
  return slot + 1
}

/** The strong colour of a band: its rail and its tag. */
export function overlayInk(theme: Themed, { key, phase, status, slot }: OverlayBand): string {
  const { secondary } = theme.palette.text
  const { lifecycle, aspects } = getNodeTokens(theme)
  if (key === 'none' || key === 'unset') return secondary
  if (phase) return lifecycle[phase].fg
  if (status) return status === 'unset' ? secondary : aspects[status].fg
  return lensOf(tokensOf(theme), slot).ink
}

/** The wash that a band lays over its cards. */
export function overlayTint(theme: Themed, { key, phase, status, slot }: OverlayBand): string {
  const { mode, text } = theme.palette
  const isDark = mode === 'dark'
  const { lifecycle, aspects } = getNodeTokens(theme)
  if (status === 'none') return alpha(text.secondary, isDark ? 0.2 : 0.12)
  if (key === 'none' || key === 'unset' || status === 'unset')
    return alpha(text.disabled, isDark ? 0.16 : 0.1)
  if (status) return aspects[status].bg
  if (phase) return lifecycle[phase].bg
  return lensOf(tokensOf(theme), slot).soft
}

export function lensOf(colours: Colours, slot: number): { readonly ink: string; readonly soft: string } {
  const lens = `lens-${((slot % LENSES) + 1) as 1 | 2 | 3 | 4 | 5 | 6}` as const
  return { ink: colours[lens], soft: colours[`${lens}-soft`] }
}

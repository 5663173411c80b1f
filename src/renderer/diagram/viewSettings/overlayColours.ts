import { alpha, type Theme } from '@mui/material/styles'

import type { Colours } from '#renderer/kit/theme/tokens.ts'
import { tokensOf } from '#renderer/kit/theme/tokenVariables.ts'
import type { ColourBand } from '#renderer/model/technology/colourBands.ts'

import { getNodeTokens } from '../colours/boardTokens.ts'
import type { OverlayMark } from '../items/boardItems.ts'

const LENSES = 6

export function overlayMark(theme: Theme, band: ColourBand): OverlayMark {
  const ink = overlayInk(theme, band)
  return {
    tint: overlayTint(theme, band),
    ink,
    on: theme.palette.getContrastText(ink),
    index: overlayIndex(band),
  }
}

/** The number by which a legend and the cards name a band. */
export function overlayIndex({ slot }: ColourBand): number {
  return slot + 1
}

export function overlayInk(theme: Theme, band: ColourBand): string {
  const { lifecycle, aspects } = getNodeTokens(theme)
  if (saysNothing(band)) return theme.palette.text.secondary
  if (band.phase) return lifecycle[band.phase].fg
  return band.status ? aspects[band.status].fg : lensOf(tokensOf(theme), band.slot).ink
}

/** The wash that lies on the cards of a band. */
function overlayTint(theme: Theme, band: ColourBand): string {
  const { mode, lifecycle, aspects } = getNodeTokens(theme)
  const { disabled, secondary } = theme.palette.text
  if (saysNothing(band)) return alpha(disabled, mode === 'dark' ? 0.16 : 0.1)
  if (band.status === 'none') return alpha(secondary, mode === 'dark' ? 0.2 : 0.12)
  if (band.status) return aspects[band.status].bg
  return band.phase ? lifecycle[band.phase].bg : lensOf(tokensOf(theme), band.slot).soft
}

/** The bands past the last lens begin with the first again. */
function lensOf(colours: Colours, slot: number): { readonly ink: string; readonly soft: string } {
  const lens = `lens-${(slot % LENSES) + 1}` as 'lens-1'
  return { ink: colours[lens], soft: colours[`${lens}-soft`] }
}

function saysNothing({ key, status }: ColourBand): boolean {
  return key === 'none' ? status === undefined : key === 'unset' || status === 'unset'
}

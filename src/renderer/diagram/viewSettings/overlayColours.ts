import type { ColourToken } from '#renderer/kit/theme/tokens.ts'
import { tokenVar } from '#renderer/kit/theme/tokenVariables.ts'
import type { ColourBand } from '#renderer/model/technology/colourBands.ts'

import type { OverlayMark } from '../items/boardItems.ts'

/** A colour of the look around it, or the plain colour of one look for what is painted. */
type ColourOf = (name: ColourToken) => string

/** The ink and the wash of what has a meaning of its own. */
export const MEANT = {
  planned: ['life-planned', 'life-planned-soft'],
  live: ['life-live', 'life-live-soft'],
  retiring: ['life-retiring', 'warn-soft'],
  retired: ['life-gone', 'life-gone-soft'],
  managed: ['status-managed', 'ok-soft'],
  partial: ['status-partial', 'warn-soft'],
  atRisk: ['status-risk', 'bad-soft'],
} as const

const LENSES = 6

export function overlayMark(band: ColourBand, colourOf: ColourOf = tokenVar): OverlayMark {
  const [ink, tint] = inkAndTint(band, colourOf)
  return { tint, ink, on: colourOf('card-surface'), index: band.slot + 1 }
}

function inkAndTint({ key, phase, status, slot }: ColourBand, colourOf: ColourOf): readonly [string, string] {
  const quiet = colourOf('ink-2')
  if (status === 'none') return [colourOf('status-none'), mixed(quiet, 'transparent', 16)]
  if (key === 'none' || key === 'unset') return [quiet, mixed(quiet, 'transparent', 8)]
  const meant = phase ?? status
  if (meant && meant !== 'unset') {
    const [ink, tint] = MEANT[meant]
    return [colourOf(ink), colourOf(tint)]
  }

  const lens = `lens-${(slot % LENSES) + 1}` as 'lens-1'
  const [ink, tint] = [colourOf(lens), colourOf(`${lens}-soft`)]
  const round = Math.floor(slot / LENSES)
  // Past the last lens the same hues come again, each time nearer to black or white.
  return round === 0
    ? [ink, tint]
    : [mixed(ink, colourOf('ink'), 100 * 0.55 ** round), mixed(tint, ink, 100 * 0.85 ** round)]
}

function mixed(one: string, other: string, percent: number): string {
  return `color-mix(in srgb, ${one} ${Math.round(percent)}%, ${other})`
}

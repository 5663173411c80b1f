import { type Theme, darken, decomposeColor, rgbToHex } from '@mui/material/styles'

import { contrastRatio } from '#renderer/kit/theme/accentShades.ts'

/** The least contrast at which an ink reads on a fill. */
const TEXT_CONTRAST = 4.5

type Themed = Pick<Theme, 'palette'>

/** The opaque colour that an ink gives where it lies over a ground. */
export function flatten(colour: string, ground: string): string {
  return mix(colour, decomposeColor(colour).values[3] ?? 1, ground)
}

/** A tint: so much of the colour, from 0 to 1, and the ground for the rest. */
export function mix(colour: string, share: number, ground: string): string {
  const under = channelsOf(ground)
  const mixed = channelsOf(colour).map((value, at) => Math.round(value * share + under[at]! * (1 - share)))
  return `rgb(${mixed.join(', ')})`
}

function channelsOf(colour: string): readonly number[] {
  return decomposeColor(colour).values.slice(0, 3)
}

export function contrast(ink: string, ground: string): number {
  return contrastRatio(rgbToHex(flatten(ink, ground)), rgbToHex(mix(ground, 1, ground)))
}

/** The preferred ink while it reads on the fill, else black or white. */
export function inkOn({ palette }: Themed, fill: string, preferred = palette.text.primary): string {
  if (contrast(preferred, fill) >= TEXT_CONTRAST) return preferred
  const { black, white } = palette.common
  return contrast(black, fill) >= contrast(white, fill) ? black : white
}

/** Reads on the tint of a row under the pointer too, where the plain error colour would not. */
export function dangerInk({ palette }: Themed): string {
  return palette.mode === 'dark' ? palette.error.light : darken(palette.error.main, 0.2)
}

import type { AlertProps } from '@mui/material/Alert'
import type { ButtonProps } from '@mui/material/Button'
import type { ChipProps } from '@mui/material/Chip'
import { type CSSObject, type Theme, alpha, darken } from '@mui/material/styles'

import { SCALE } from './tokens.ts'

const ALERTS = ['error', 'warning', 'info', 'success'] as const
const FILLED = ['primary', 'secondary', ...ALERTS] as const

type Alert = (typeof ALERTS)[number]
type Filled = (typeof FILLED)[number]

/** The status colours of the dark look are light enough to read as words; filled, they would glare. */
const DEEP_FILLS: Readonly<Record<Alert, string>> = {
  error: '#9c2f2c',
  warning: '#7d5410',
  info: '#1b5e9b',
  success: '#1d6b4d',
}

interface Fill {
  readonly fill: string
  readonly ink: string
}

/** What a control filled with this colour is painted with, at rest and under the pointer. */
export function filledControl({ palette }: Themed, colour: Filled): { rest: Fill; hover: Fill } {
  const deep = palette.mode === 'dark' && isOneOf(ALERTS, colour) ? DEEP_FILLS[colour] : undefined
  const hover = deep ? darken(deep, 0.2) : palette[colour].dark
  return {
    rest: deep
      ? { fill: deep, ink: palette.getContrastText(deep) }
      : { fill: palette[colour].main, ink: palette[colour].contrastText },
    hover: { fill: hover, ink: palette.getContrastText(hover) },
  }
}

type Themed = Omit<Theme, 'components'>

export function alertFill(
  theme: Themed,
  { variant, color, severity }: Pick<AlertProps, 'variant' | 'color' | 'severity'>,
): CSSObject {
  const colour = color ?? severity
  if (variant !== 'filled') return {}
  const { rest } = filledControl(theme, isOneOf(ALERTS, colour) ? colour : 'success')
  return { backgroundColor: rest.fill, color: rest.ink }
}

export function buttonFills(theme: Themed, { color }: Pick<ButtonProps, 'color'>): CSSObject {
  if (!isOneOf(FILLED, color)) return {}
  const { rest, hover } = filledControl(theme, color)
  const { error, mode } = theme.palette
  const danger = mode === 'dark' ? error.light : darken(error.main, 0.2)
  return {
    '--variant-containedBg': rest.fill,
    '--variant-containedColor': rest.ink,
    '@media (hover: hover)': {
      '&:hover': { '--variant-containedBg': hover.fill, '--variant-containedColor': hover.ink },
    },
    ...(color === 'error' && {
      '--variant-textColor': danger,
      '--variant-outlinedColor': danger,
      '--variant-outlinedBorder': danger,
    }),
  }
}

export function chipFills(
  theme: Themed,
  { color, variant, clickable }: Pick<ChipProps, 'color' | 'variant' | 'clickable'>,
): CSSObject {
  const words: CSSObject = { height: 'auto', minHeight: SCALE['row-h-dense'], fontSize: SCALE['t-small'] }
  if (!isOneOf(FILLED, color) || variant === 'outlined') return words
  const { rest, hover } = filledControl(theme, color)
  return {
    ...words,
    backgroundColor: rest.fill,
    color: rest.ink,
    ...(clickable && { '&:hover': { backgroundColor: hover.fill, color: hover.ink } }),
    '& .MuiChip-deleteIcon': {
      color: alpha(rest.ink, 0.7),
      '&:hover, &:active': { color: rest.ink },
    },
  }
}

function isOneOf<T extends string>(names: readonly T[], name: string | undefined): name is T {
  return names.some((each) => each === name)
}

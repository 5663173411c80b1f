import { deDE, enUS, nlNL } from '@mui/material/locale'
import { type Components, type Theme, createTheme, lighten } from '@mui/material/styles'

import type { Look } from '#shared/windowGrounds.ts'
import type { Language } from '#shared/words/languages.ts'

import { pressStaysHere } from '../floating/pressStaysHere.ts'
import { alertFill, buttonFills, chipFills } from './filledControl.ts'
import { type Colours, SCALE, type ScaleToken } from './tokens.ts'
import { type AccentShades, coloursOf, px, tokenVariables } from './tokenVariables.ts'

interface ThemeTokens {
  readonly colours: Colours
  readonly shades?: AccentShades
}

declare module '@mui/material/styles' {
  interface Theme {
    tokens?: ThemeTokens
  }
  interface ThemeOptions {
    tokens?: ThemeTokens
  }
}

const LOCALES = { nl: nlNL, de: deDE, en: enUS }

export interface ShellThemeOptions {
  accent?: AccentShades | undefined
  /** Off for a picture drawn in the other look: the page keeps the variables of its own. */
  cssVariables?: boolean
}

/** The theme of the ready-made controls. Their colours are worked out from one another, so they are plain values here. */
export function shellTheme(
  look: Look,
  language: Language = 'en',
  { accent, cssVariables = true }: ShellThemeOptions = {},
): Theme {
  const colours = coloursOf(look, accent)
  return createTheme(
    {
      tokens: { colours, ...(accent && { shades: accent }) },
      palette: {
        mode: look,
        contrastThreshold: 4.5,
        primary: {
          main: colours.accent,
          contrastText: colours['on-accent'],
          ...(look === 'dark' && { dark: lighten(colours.accent, 0.15) }),
        },
        secondary: { main: colours['ink-2'] },
        error: { main: colours.bad },
        warning: { main: colours.warn },
        info: { main: colours.info },
        success: { main: colours.ok },
        background: { default: colours.ground, paper: colours.surface },
        divider: colours.line,
        text: { primary: colours.ink, secondary: colours['ink-2'] },
      },
      typography: TYPE,
      shape: { borderRadius: px('r-2') },
      focusVisible: {
        outlineColor: colours['focus-ring'],
        outlineWidth: SCALE['focus-ring-width'],
        outlineOffset: SCALE['focus-ring-offset'],
      },
      components: {
        ...controls(colours),
        ...(cssVariables && {
          MuiCssBaseline: {
            styleOverrides: { ':root': { ...tokenVariables(look, accent), colorScheme: look } },
          },
        }),
      },
    },
    LOCALES[language],
  )
}

const type = (size: ScaleToken, weight: ScaleToken, line: ScaleToken) => ({
  fontSize: SCALE[size],
  fontWeight: Number(SCALE[weight]),
  lineHeight: Number(SCALE[line]),
})

const PAGE_TITLE = type('t-page', 'fw-strong', 'lh-tight')
const BODY = type('t-body', 'fw-regular', 'lh-body')

const TYPE = {
  fontFamily: SCALE['font-ui'],
  fontWeightRegular: Number(SCALE['fw-regular']),
  fontWeightMedium: Number(SCALE['fw-medium']),
  fontWeightBold: Number(SCALE['fw-strong']),
  h1: PAGE_TITLE,
  h2: PAGE_TITLE,
  h3: PAGE_TITLE,
  h4: PAGE_TITLE,
  h5: type('t-title', 'fw-strong', 'lh-tight'),
  h6: type('t-large', 'fw-strong', 'lh-tight'),
  subtitle1: type('t-body', 'fw-strong', 'lh-body'),
  subtitle2: type('t-small', 'fw-strong', 'lh-body'),
  body1: BODY,
  body2: BODY,
  caption: type('t-small', 'fw-regular', 'lh-body'),
  overline: { ...type('t-small', 'fw-medium', 'lh-body'), letterSpacing: '0.04em' },
  button: { ...type('t-body', 'fw-medium', 'lh-body'), textTransform: 'none' },
} as const

function controls(colours: Colours): Components<Omit<Theme, 'components'>> {
  const body = { fontSize: SCALE['t-body'] }
  const small = { fontSize: SCALE['t-small'] }
  return {
    MuiAlert: { styleOverrides: { root: ({ theme, ownerState }) => alertFill(theme, ownerState) } },
    MuiAutocomplete: { defaultProps: { slotProps: { popper: pressStaysHere } } },
    MuiBadge: { styleOverrides: { badge: small } },
    MuiButton: {
      defaultProps: { disableElevation: true },
      styleOverrides: {
        root: ({ theme, ownerState }) => buttonFills(theme, ownerState),
        sizeSmall: body,
        sizeLarge: body,
      },
    },
    MuiButtonBase: { defaultProps: { disableRipple: true } },
    MuiChip: { styleOverrides: { root: ({ theme, ownerState }) => chipFills(theme, ownerState) } },
    MuiFormControlLabel: { styleOverrides: { root: { marginLeft: -4 } } },
    MuiInput: { styleOverrides: { root: { '&::before': { borderBottomColor: colours['line-strong'] } } } },
    MuiOutlinedInput: { styleOverrides: { notchedOutline: { borderColor: colours['line-strong'] } } },
    MuiPaper: { styleOverrides: { root: { backgroundImage: 'none' } } },
    MuiSelect: { defaultProps: { MenuProps: pressStaysHere } },
    MuiTableCell: { styleOverrides: { root: body, head: small } },
    MuiToggleButton: { styleOverrides: { root: { ...body, color: colours['ink-2'] } } },
    MuiTooltip: {
      defaultProps: { slotProps: { popper: pressStaysHere } },
      styleOverrides: { tooltip: small },
    },
  }
}

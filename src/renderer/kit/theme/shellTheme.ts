/*
 * Turns the colour tokens of a look, with an accent laid over them if given, into a Material UI
 * theme. One resolved colour table feeds the palette, the focus outline and the control overrides,
 * and travels on the theme so that drawing code can read it back. The same look and accent also
 * produce the style variables for the page root, unless the caller turns them off.
 */
import { deDE, enUS, nlNL } from '@mui/material/locale'
import { type Components, type Theme, createTheme, lighten } from '@mui/material/styles'

import type { Look } from '#shared/windowGrounds.ts'
import type { Language } from '#shared/words/languages.ts'

import { pressStaysHere } from '../floating/pressStaysHere.ts'
import { type Colours, SCALE, type ScaleToken } from './tokens.ts'
import { type AccentShades, coloursOf, px, tokenVariables } from './tokenVariables.ts'

/**
 * The colours are plain values with references followed; the shades are the accent as it was
 * handed in, absent without one.
 */
interface ThemeTokens {
  readonly colours: Colours
  readonly shades?: AccentShades
}

/**
 * Lets createTheme accept the tokens and the finished theme carry them with their types. They are
 * optional, so a reader needs a fallback, as tokensOf has.
 */
declare module '@mui/material/styles' {
  interface Theme {
    tokens?: ThemeTokens
  }
  interface ThemeOptions {
    tokens?: ThemeTokens
  }
}

/**
 * Material UI's own texts for its controls, such as the label of a clear button.
 */
const LOCALES = { nl: nlNL, de: deDE, en: enUS }

export interface ShellThemeOptions {
  /**
   * May hold shades for one look only; the other look then keeps its usual colours.
   */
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
  // Resolved after the accent is laid over, so a token that refers to the accent, such as link,
  // follows it.
  const colours = coloursOf(look, accent)
  // The locale goes in as a second argument and is merged deeply, so its texts for a control stand
  // beside the default props set here.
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

/**
 * Weight and line height must be bare numbers in the scale: a reference to another token would
 * become NaN. The size is passed on as written, with its unit.
 */
const type = (size: ScaleToken, weight: ScaleToken, line: ScaleToken) => ({
  fontSize: SCALE[size],
  fontWeight: Number(SCALE[weight]),
  lineHeight: Number(SCALE[line]),
})

const BODY = type('t-body', 'fw-regular', 'lh-body')

const TYPE = {
  fontFamily: SCALE['font-ui'],
  fontWeightRegular: Number(SCALE['fw-regular']),
  fontWeightMedium: Number(SCALE['fw-medium']),
  fontWeightBold: Number(SCALE['fw-strong']),
  body1: BODY,
  body2: BODY,
  caption: type('t-small', 'fw-regular', 'lh-body'),
} as const

/** Of what is ready-made the app draws notices, search fields, menus and tooltips. */
function controls(colours: Colours): Components<Omit<Theme, 'components'>> {
  // The popper of autocompletes and of tooltips gets the same press handling; pressStaysHere
  // supplies its props, a click handler among them.
  return {
    MuiAutocomplete: { defaultProps: { slotProps: { popper: pressStaysHere } } },
    MuiButtonBase: { defaultProps: { disableRipple: true } },
    MuiOutlinedInput: { styleOverrides: { notchedOutline: { borderColor: colours['line-strong'] } } },
    MuiPaper: { styleOverrides: { root: { backgroundImage: 'none' } } },
    MuiTooltip: {
      defaultProps: { slotProps: { popper: pressStaysHere } },
      styleOverrides: { tooltip: { fontSize: SCALE['t-small'] } },
    },
  }
}

import type { Theme } from '@mui/material/styles'

import { shellTheme } from '#renderer/kit/theme/shellTheme.ts'
import { tokensOf, tokenVariables } from '#renderer/kit/theme/tokenVariables.ts'
import type { Look } from '#shared/windowGrounds.ts'
import type { Language } from '#shared/words/languages.ts'

/** The theme of a picture: that of the window, or the same in the other look. */
export function exportThemeFor(theme: Theme, look: Look | undefined, language: Language): Theme {
  if (!look || look === theme.palette.mode) return theme
  return shellTheme(look, language, { accent: theme.tokens?.shades, cssVariables: false })
}

/** What a picture is painted with: the board's look and ground, and the inks of a title strip. */
export function pictureInks(theme: Theme) {
  const colours = tokensOf(theme)
  const { background, mode, primary, text } = theme.palette
  return {
    look: { 'color-scheme': mode, color: 'var(--ink)', ...tokenVariables(mode, theme.tokens?.shades) },
    background: colours['canvas-ground'],
    inks: {
      panel: background.paper,
      ink: text.primary,
      inkMuted: text.secondary,
      border: colours['line-ink'],
      accent: primary.main,
    },
  }
}

/*
 * Builds whole themes and checks what comes out of them: the palette, the page variables, the
 * locale texts and the fills of notices. Contrast and luminance are measured with the functions of
 * Material UI.
 */
import { getContrastRatio, getLuminance } from '@mui/material/styles'
import { expect, test } from 'vitest'

import { filledControl } from './filledControl.ts'
import { shellTheme } from './shellTheme.ts'
import { tokensOf } from './tokenVariables.ts'

/**
 * The page variables sit in the style overrides of the CSS baseline; undefined means that the
 * theme sets none.
 */
const variablesOf = (theme: ReturnType<typeof shellTheme>) =>
  theme.components?.MuiCssBaseline?.styleOverrides as { ':root': Record<string, string> } | undefined

test('an accent of the source reaches the controls and the page, and a theme for a picture leaves the page alone', () => {
  const accent = { dark: { accent: '#ffcc00', 'on-accent': '#101010' } }
  const theme = shellTheme('dark', 'en', { accent })
  expect(theme.palette.primary).toMatchObject({ main: '#ffcc00', contrastText: '#101010' })
  expect(tokensOf(theme)['focus-ring']).toBe('#ffcc00')
  expect(variablesOf(theme)?.[':root']).toMatchObject({ '--accent': '#ffcc00', colorScheme: 'dark' })
  // With cssVariables off the baseline override is left out altogether, not left empty.
  expect(variablesOf(shellTheme('light', 'en', { accent, cssVariables: false }))).toBeUndefined()
})

test('under the pointer the accent steps towards the ink of its look', () => {
  const steps = (['light', 'dark'] as const).map((look) => {
    const { main, dark } = shellTheme(look).palette.primary
    // The theme sets this shade itself in the dark look, lighter than main; in the light look
    // createTheme darkens main.
    return getLuminance(dark) > getLuminance(main)
  })
  expect(steps).toEqual([false, true])
})

test.each(['light', 'dark'] as const)('words stay readable on every filled notice of the %s look', (look) => {
  const theme = shellTheme(look)
  for (const colour of ['error', 'warning', 'info', 'success'] as const) {
    // The dark look fills with its own deep colours, the light look with the palette's main ones.
    const { fill, ink } = filledControl(theme, colour)
    expect(getContrastRatio(fill, ink)).toBeGreaterThan(4.5)
  }
})

test('the ready-made controls speak the person’s language', () => {
  expect(shellTheme('light', 'de').components?.MuiAutocomplete?.defaultProps).toMatchObject({
    clearText: 'Leeren',
    slotProps: { popper: { onClick: expect.any(Function) } },
  })
})

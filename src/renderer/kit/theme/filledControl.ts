import type { Theme } from '@mui/material/styles'

type Severity = 'error' | 'warning' | 'info' | 'success'

/** The status colours of the dark look are light enough to read as words; filled, they would glare. */
const DEEP_FILLS: Readonly<Record<Severity, string>> = {
  error: '#9c2f2c',
  warning: '#7d5410',
  info: '#1b5e9b',
  success: '#1d6b4d',
}

/** What a notice filled with the colour of its weight is painted with. */
export function filledControl(
  { palette }: Theme,
  severity: Severity,
): { readonly fill: string; readonly ink: string } {
  const fill = palette.mode === 'dark' ? DEEP_FILLS[severity] : palette[severity].main
  return { fill, ink: palette.getContrastText(fill) }
}

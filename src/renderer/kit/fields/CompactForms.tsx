import { type Components, type Theme, ThemeProvider } from '@mui/material/styles'
import type { ReactNode } from 'react'

const SMALL = { defaultProps: { size: 'small' } } as const

/** A switched-off field is there to be read, so its words keep their ink. */
const COMPACT: Components = {
  MuiTextField: { defaultProps: { size: 'small', margin: 'none' } },
  MuiFormControl: SMALL,
  MuiAutocomplete: SMALL,
  MuiSwitch: SMALL,
  MuiCheckbox: SMALL,
  MuiRadio: SMALL,
  MuiToggleButtonGroup: SMALL,
  MuiChip: SMALL,
  MuiInputBase: {
    styleOverrides: {
      root: { fontSize: 'var(--t-body)' },
      input: { '&.Mui-disabled': { WebkitTextFillColor: 'var(--ink)' } },
    },
  },
  MuiOutlinedInput: {
    styleOverrides: {
      root: { '&.Mui-disabled .MuiOutlinedInput-notchedOutline': { borderStyle: 'dashed' } },
      notchedOutline: { '& legend': { fontSize: 'var(--t-small)' } },
    },
  },
  MuiInputLabel: {
    styleOverrides: {
      root: { fontSize: 'var(--t-small)', '&.Mui-disabled': { color: 'var(--ink-2)' } },
      // On the outline the label would shrink once more, below what can be read.
      outlined: { '&.MuiInputLabel-shrink': { transform: 'translate(14px, -0.6rem)' } },
    },
  },
  MuiFormHelperText: { styleOverrides: { root: { margin: '2px 6px 0', fontSize: 'var(--t-small)' } } },
  MuiFormControlLabel: { styleOverrides: { label: { fontSize: 'var(--t-body)' } } },
  MuiMenuItem: { styleOverrides: { root: { minHeight: 32, fontSize: 'var(--t-body)' } } },
  MuiDialogContentText: { styleOverrides: { root: { fontSize: 'var(--t-body)' } } },
}

/** Makes the ready-made form controls inside it small, and readable where they are switched off. */
export function CompactForms({ children }: { children: ReactNode }) {
  return <ThemeProvider theme={compacted}>{children}</ThemeProvider>
}

interface Overrides {
  defaultProps?: object
  styleOverrides?: Record<string, unknown>
}

function compacted(outer: Theme): Theme {
  const components = { ...outer.components } as Record<string, Overrides | undefined>
  for (const [name, { defaultProps, styleOverrides = {} }] of Object.entries(
    COMPACT as Record<string, Overrides>,
  )) {
    const held = components[name]
    const slots = Object.entries(styleOverrides).map(([slot, style]) => [
      slot,
      [held?.styleOverrides?.[slot], style],
    ])
    components[name] = {
      ...held,
      defaultProps: { ...held?.defaultProps, ...defaultProps },
      styleOverrides: { ...held?.styleOverrides, ...Object.fromEntries(slots) },
    }
  }
  return { ...outer, components: components as NonNullable<Theme['components']> }
}
